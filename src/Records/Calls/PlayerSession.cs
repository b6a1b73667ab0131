namespace Korvu.Records.Calls;

/// <summary>The session of a player who has signed in. The game sends the ticket with every call.</summary>
/// <param name="NewlyCreated">Whether this sign-in created the player's account.</param>
public sealed record PlayerSession(string PlayerId, string Ticket, DateTime Expires, bool NewlyCreated)
{
    /// <summary>The ways to sign in that this server supports.</summary>
    public SignInWay[] Ways { get; init; } = [];
}
