namespace Korvu.Realtime;

/// <summary>Receives the server's messages to a client.</summary>
public interface IRoomListener
{
    /// <param name="actorNumber">Identifies this client among those in the room.</param>
    void Entered(Room room, int actorNumber);

    void NotEntered(string reason);
    void Left();
    void RoomChanged(Room room);
    void EventReceived(EventData data);
    void RandomNumbersDrawn(int[] numbers);
    void InboxMessageArrived();
    void PingAnswered();
}
