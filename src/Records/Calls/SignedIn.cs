namespace Korvu.Records.Calls;

/// <summary>
/// A session. Every later call sends the ticket, which identifies the player until the session expires (UTC).
/// </summary>
public sealed record SignedIn(string PlayerId, string Ticket, DateTime Expires, bool NewlyCreated)
{
    /// <summary>The ways to sign in that this server supports.</summary>
    public SignInWay[] Ways { get; init; } = [];
}
