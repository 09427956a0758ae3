import { ui_xiazaigengxin1_json } from "#cfg/res";
import { makeStr, STRID } from "#cfg/texts";
import { Button, director, find, loadLayout, pt, Text, type Widget } from "#kit";

export const MIB = 1024 * 1024;
const LEAST = 0.01;

/**
 * Tells the size of an update before it is fetched. There is no playing without it: both buttons begin it, and one of
 * them is enough to see.
 */
export function downloadPanel(bytes: number, begin: () => void): Widget {
	const panel = loadLayout(ui_xiazaigengxin1_json);
	panel.anchor = pt(0.5, 0.5);
	panel.position = pt(director.width / 2, director.height / 2);
	find(panel, "lb_xzgx1_shuoming", Text).text = makeStr(STRID.XYGX, Math.max(LEAST, bytes / MIB).toFixed(2));
	for (const name of ["btn_xzgx1_xiazaidian1", "btn_xzgx1_xiazaidian2"])
		find(panel, name, Button).onTap(() => {
			panel.remove();
			begin();
		});
	return panel;
}
