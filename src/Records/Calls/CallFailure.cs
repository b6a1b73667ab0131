namespace Korvu.Records.Calls;

/// <summary>The answer to a call that has failed.</summary>
public sealed record CallFailure(CallError Code, string Message);
