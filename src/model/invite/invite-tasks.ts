import { type ConfigRow, int } from "#cfg/table";
import { DataManager } from "#model/data-manager";

export type InviteTask = ConfigRow<"facebook_task">;

const BIND_TASK = { id: 5, type: 2 };

/** The rows from the first on, up to a gap or to the bind task. */
export function inviteTasks(from = 1): InviteTask[] {
	const task = DataManager.getFBTaskById(from);
	return task && int(task.type) !== BIND_TASK.type ? [task, ...inviteTasks(from + 1)] : [];
}

/** A reward string. */
export const bindAward = (): string => DataManager.getFBTaskById(BIND_TASK.id)?.award ?? "";
