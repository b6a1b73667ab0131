/*
 * Pairs an error code with a message; as records, two failures with equal contents compare as
 * equal.
 */
namespace Korvu.Records.Calls;

public sealed record CallFailure(CallError Code, string Message);
