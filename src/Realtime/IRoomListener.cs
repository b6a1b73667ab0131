namespace Korvu.Realtime;

/// <summary>What whoever keeps the rooms tells a client.</summary>
public interface IRoomListener
{
    /// <summary>The client is in the room, as this actor.</summary>
    void Entered(Room room, int actor);

    void NotEntered(string reason);
    void Left();
    void RoomChanged(Room room);
    void EventReceived(EventData data);

    /// <summary>The first random numbers of the room's match.</summary>
    void LotsDrawn(int[] lots);

    /// <summary>Somebody has written to the player.</summary>
    void NewsArrived();

    /// <summary>Comes every moment for as long as the server answers.</summary>
    void ServerAnswered();
}
