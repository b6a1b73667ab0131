namespace Korvu.Gameplay;

/// <summary>A device in the room of the match.</summary>
public interface IRoomMember
{
    /// <summary>The address of the device within the room.</summary>
    int ActorNumber { get; }

    bool IsMasterClient { get; }
}
