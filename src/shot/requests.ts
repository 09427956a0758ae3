/** Counts the requests that wait for their answer, for tests and pictures that have to wait with them. */
export const requests = { waiting: 0 };

const { fetch } = globalThis;
globalThis.fetch = async (...request) => {
	requests.waiting++;
	try {
		const answer = await fetch(...request);
		return new Response(await answer.arrayBuffer(), answer);
	} finally {
		requests.waiting--;
	}
};
