/*
 * Turns three colours into a half figure in SVG and hands it back as a painting, with its size and
 * sharpness; nothing is written to disk here. The colours reach only the robe, the brows and the
 * beard, while skin, sash and hat keep fixed ones.
 */
import { gradient, type Painting } from "./brush";

/** A shop's keeper from the counter up, his hands in his sleeves. */
export function keeper(robe: string, shade: string, hair: string): Painting {
	// Outline shared by most parts. A path with a stroke of its own, such as the brows, has to
	// leave it out, since XML allows an attribute only once in a tag.
	const ink = 'stroke="#2a140c" stroke-width="3" stroke-linejoin="round" stroke-linecap="round"';
	// Painted from back to front: the sleeves cover the robe, the face covers the inner halves of
	// the ears, the beard falls over the collar, and the cap's brim hides the top of the head.
	const body = `
		<defs>${gradient("robe", [
			[0, robe],
			[1, shade],
		])}${gradient("skin", [
			[0, "#f8d4a4"],
			[1, "#e4a870"],
		])}</defs>
		<path d="M18,230 Q22,140 88,122 H152 Q218,140 222,230z" fill="url(#robe)" ${ink}/>
		<path d="M88,122 L134,190 L152,168 L152,122z" fill="#f3e6c8" ${ink}/>
		<path d="M152,120 L166,127 L108,200 L94,186z" fill="#e0a848" ${ink}/>
		<path d="M14,230 Q14,182 60,184 Q96,190 120,186 Q144,190 180,184 Q226,182 226,230z" fill="url(#robe)" ${ink}/>
		<path d="M106,188 h28 v42 h-28z" fill="#e0a848" ${ink}/><path d="M120,188 v42" ${ink}/>
		<circle cx="74" cy="88" r="10" fill="#e4a870" ${ink}/><circle cx="166" cy="88" r="10" fill="#e4a870" ${ink}/>
		<path d="M78,60 Q68,136 120,138 Q172,136 162,60z" fill="url(#skin)" ${ink}/>
		<ellipse cx="92" cy="102" rx="10" ry="6" fill="#e8785a" opacity="0.5"/><ellipse cx="148" cy="102" rx="10" ry="6" fill="#e8785a" opacity="0.5"/>
		<path d="M92,88 q9,-9 18,0 M130,88 q9,-9 18,0 M115,101 q5,5 10,0" fill="none" ${ink}/>
		<path d="M88,76 q11,-9 23,-3 M129,73 q12,-6 23,3" fill="none" stroke="${hair}" stroke-width="5" stroke-linecap="round"/>
		<path d="M108,116 q12,12 24,0z" fill="#8c2a1c"/>
		<path d="M120,107 Q96,106 88,140 Q102,114 120,114 Q138,114 152,140 Q144,106 120,107z M110,130 Q120,126 130,130 Q128,152 120,168 Q112,152 110,130z" fill="${hair}"/>
		<path d="M80,46 Q40,30 26,48 Q44,62 80,54z M160,46 Q200,30 214,48 Q196,62 160,54z" fill="#241a26" ${ink}/>
		<path d="M98,30 Q96,4 120,4 Q144,4 142,30z" fill="#241a26" ${ink}/>
		<path d="M74,66 Q72,24 120,24 Q168,24 166,66 Q120,54 74,66z" fill="#33263a" ${ink}/>
		<rect x="111" y="38" width="18" height="15" rx="4" fill="#6fc49a" stroke="#e0a848" stroke-width="3"/>`;
	// The robe ends at 230, exactly the lower edge, so the figure is cut off straight there.
	return { sharpness: 2, width: 240, height: 230, body };
}
