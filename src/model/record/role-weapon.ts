import type { WeaponEntry } from "#cfg/messages.gen";
import { type ConfigRow, int } from "#cfg/table";
import { log } from "#kit";
import { session } from "#model/session";
import { bannerRules } from "./banner-rules";
import { wearerId } from "./gear-rules";
import { Pictured } from "./pictured";

/** Rolled attributes: "1:5" is attribute 5 in the first slot. */
type AttributeSlots = Record<string, number>;

/** The part of the army soul spent on a banner that its sale gives back. */
const GIVEN_BACK = 0.8;

/** A war banner. */
export class RoleWeapon extends Pictured {
	/** Sequence id. */
	id = "";
	weaponProductionId = 0;
	/** The sequence id of the hero who holds it; "" for none. */
	tankSeqId = "";
	weaponProductionLevel = 0;
	attributes: AttributeSlots = {};
	/** Other than 0: it can't be sold. */
	lockState = 0;
	/** The first rolls, by which the attributes are judged. */
	baseattributes: AttributeSlots = {};
	/** A hero of the formation holds it, and a better one lies in the bag. */
	isRedDot = false;

	read(entry: WeaponEntry): void {
		const { id = "", weaponProductionId = 0, tankSeqId, weaponProductionLevel = 0, state = 0 } = entry;
		this.id = id;
		this.weaponProductionId = weaponProductionId;
		this.tankSeqId = wearerId(tankSeqId);
		this.weaponProductionLevel = weaponProductionLevel;
		this.attributes = slotsOf(entry.attributes);
		this.lockState = state;
		this.baseattributes = slotsOf(entry.baseattributes);
	}

	getBaseInfo(): ConfigRow<"weapon_production_info"> | null {
		return session.getBaseWeaponInfoById(this.weaponProductionId);
	}
	protected get image(): string | undefined {
		return this.getBaseInfo()?.img;
	}
	getQuality(): number {
		return int(this.getBaseInfo()?.quality ?? 0);
	}
	getPrice(): number {
		const spent = bannerRules.getTotalCostByLevelAndType(this.weaponProductionLevel, this.getQuality());
		return int(this.getBaseInfo()?.baseprice ?? 0) + Math.trunc(GIVEN_BACK * spent);
	}
}

/** A text that is no JSON object stands for no attributes. */
function slotsOf(text = ""): AttributeSlots {
	if (text === "") return {};
	try {
		const slots: unknown = JSON.parse(text);
		if (typeof slots === "object" && slots !== null) return slots as AttributeSlots;
	} catch {}
	log.warn(`the attributes of a war banner can't be read: ${text}`);
	return {};
}
