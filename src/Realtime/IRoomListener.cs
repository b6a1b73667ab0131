namespace Korvu.Realtime;

/// <summary>The messages that a client receives from the server, or from itself in offline mode.</summary>
public interface IRoomListener
{
    /// <summary>The player has entered the room, in which the actor number identifies him.</summary>
    void Entered(Room room, int actorNumber);

    void NotEntered(string reason);
    void Left();
    void RoomChanged(Room room);
    void EventReceived(EventData data);

    /// <summary>The random seeds that the client has requested for the match.</summary>
    void RandomNumbersDrawn(int[] numbers);

    /// <summary>The player's inbox has a new message.</summary>
    void InboxMessageArrived();

    /// <summary>Called regularly as long as the server answers.</summary>
    void ServerAnswered();
}
