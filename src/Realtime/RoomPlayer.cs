namespace Korvu.Realtime;

/// <summary>A member of a room. The server vouches for the user id; the name is what the member calls himself.</summary>
public sealed record RoomPlayer(int ActorNumber, string UserId, string NickName)
{
    /// <summary>He lost his connection and came back to his seat.</summary>
    public bool HasRejoined { get; init; }

    /// <summary>Nothing has been heard of his device for some seconds. His seat waits for him.</summary>
    public bool IsSilent { get; init; }

    /// <summary>How many changes of his the room has seen. The next one bears this number, so that none is done twice or left out.</summary>
    public int Changes { get; init; }
}
