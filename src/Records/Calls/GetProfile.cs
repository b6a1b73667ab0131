namespace Korvu.Records.Calls;

/// <summary>Asks for the caller's profile.</summary>
public sealed record GetProfile : ICall<Profile>;
