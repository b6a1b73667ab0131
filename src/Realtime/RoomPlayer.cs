namespace Korvu.Realtime;

/// <summary>
/// A player in a room. The actor number identifies him there, and the user id identifies his account.
/// </summary>
public sealed record RoomPlayer(int ActorNumber, string UserId, string NickName)
{
    /// <summary>Whether the player has lost his connection and returned.</summary>
    public bool HasRejoined { get; init; }

    /// <summary>Whether the player's device has not responded for some seconds.</summary>
    public bool IsSilent { get; init; }

    /// <summary>
    /// Whether the player has let his opponent wait for so long that the opponent may leave the match.
    /// </summary>
    public bool KeepsWaiting { get; init; }

    /// <summary>
    /// The number of changes that the player has made to the room. His next change must have this number, so that none
    /// is applied twice or left out.
    /// </summary>
    public int Changes { get; init; }
}
