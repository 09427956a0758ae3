/** The figure in which each tactic is drawn up. The pages of the mastery and their paintings share it. */

export const FIGURE_SIZE = { width: 720, height: 460 };
export const ON_A_PAGE = 6;

interface Figure {
	/** Where the six points of a page stand, from the lower left corner. */
	marks: readonly (readonly [x: number, y: number])[];
	/** The ranks of soldiers, each from mark to mark. */
	ranks: readonly (readonly number[])[];
}

/** By tactic type: snake, crane, wall, mist, arrowhead. */
// biome-ignore format: a table
export const FIGURES: Readonly<Record<number, Figure>> = {
	1: { marks: [[104, 125], [190, 335], [310, 150], [420, 335], [530, 125], [616, 335]], ranks: [[0, 1, 2, 3, 4, 5]] },
	2: { marks: [[104, 365], [150, 225], [255, 100], [465, 100], [570, 225], [616, 365]], ranks: [[0, 1, 2, 3, 4, 5]] },
	3: { marks: [[130, 335], [360, 335], [590, 335], [590, 125], [360, 125], [130, 125]], ranks: [[0, 1, 2, 3, 4, 5, 0]] },
	4: { marks: [[255, 355], [465, 355], [616, 230], [465, 100], [255, 100], [104, 230]], ranks: [[0, 1, 2, 3, 4, 5, 0]] },
	5: { marks: [[104, 110], [205, 255], [360, 360], [515, 255], [616, 110], [360, 100]], ranks: [[0, 1, 2, 3, 4], [2, 5]] },
};
