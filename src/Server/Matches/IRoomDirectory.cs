namespace Korvu.Server.Matches;

/// <summary>Tells who plays whom at this moment. The rooms fill it; without rooms every match is against the computer.</summary>
public interface IRoomDirectory
{
    Task<RoomSeat?> FindAsync(string playerId);
}
