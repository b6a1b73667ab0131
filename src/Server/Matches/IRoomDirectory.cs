namespace Korvu.Server.Matches;

/// <summary>Tells who plays whom at this moment. Who is in no room plays against the computer.</summary>
public interface IRoomDirectory
{
    Task<RoomSeat?> FindAsync(string playerId);
}
