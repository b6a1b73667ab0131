namespace Korvu.Realtime;

/// <param name="ActorNumber">Identifies the player only within the room.</param>
public sealed record RoomPlayer(int ActorNumber, string UserId, string NickName)
{
    public bool HasRejoined { get; init; }

    /// <summary>Whether the player's device has not responded for some seconds.</summary>
    public bool IsSilent { get; init; }

    /// <summary>Whether this player has kept the opponent waiting for so long that the opponent may leave.</summary>
    public bool KeepsWaiting { get; init; }

    /// <summary>
    /// How many of the player's requests to change the room were applied. A repeated request counts only once.
    /// </summary>
    public int Changes { get; init; }
}
