namespace Korvu.Records.Calls;

/// <summary>Why a call was refused.</summary>
public sealed record CallFailure(CallError Code, string Message);
