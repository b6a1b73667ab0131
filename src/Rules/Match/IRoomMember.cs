namespace Korvu.Gameplay;

/// <summary>A device in the room of the match.</summary>
public interface IRoomMember
{
    /// <summary>The number of the device within the room.</summary>
    int ActorNumber { get; }

    /// <summary>Whether the referee runs on this device.</summary>
    bool IsMasterClient { get; }
}
