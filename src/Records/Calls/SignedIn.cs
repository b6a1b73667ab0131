namespace Korvu.Records.Calls;

/// <summary>A session. The ticket proves the player in every later call until it expires (UTC).</summary>
public sealed record SignedIn(string PlayerId, string Ticket, DateTime Expires, bool NewlyCreated)
{
    /// <summary>Those that this server has.</summary>
    public SignInWay[] Ways { get; init; } = [];
}
