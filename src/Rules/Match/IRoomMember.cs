namespace Korvu.Gameplay;

/// <summary>The member of the room whose device a player plays on.</summary>
public interface IRoomMember
{
    /// <summary>The number by which messages are addressed to the device.</summary>
    int ActorNumber { get; }

    bool IsMasterClient { get; }
}
