using Korvu.Realtime;

namespace Korvu.Server.Matches;

/// <summary>
/// Watches the events of a room for what they mean to the match in it. The room's master says how it goes, and is believed only as
/// far as the other player was told the same.
/// </summary>
public sealed class Referee(MatchStore matches, Belongings belongings)
{
    // Events of the match that the server has to understand; all others only pass through.
    const byte PlayerRegisters = 1;
    const byte GameEnds = 3;
    const byte TurnStarts = 4;
    const byte TurnStops = 6;
    const byte PlayerResigns = 32;

    public static bool Concerns(byte code, bool isFromMaster) =>
        code is PlayerRegisters or PlayerResigns || (isFromMaster ? code is GameEnds or TurnStarts : code == TurnStops);

    /// <summary>
    /// Sees one event before the room does, and whom of the others it really reaches. False where no match can come of it: the
    /// sender brings what is not his, or begins without having shown it.
    /// </summary>
    public async Task<bool> SeeAsync(Room room, int sender, byte code, object? content, bool isTold)
    {
        var player = room.Find(sender)!;
        switch (code)
        {
            // In another's name, or for nobody, no referee hears it.
            case PlayerRegisters when Find(room, content, place: 0) is { } figure && figure.Owner == sender:
                if (!await belongings.CoverAsync(player.UserId, content, figure))
                    return false;
                await matches.RegisterAsync(room, player.UserId);
                break;
            case TurnStarts when isTold && OwnerOf(room, content, place: 1) is { } active:
                return await matches.DealTurnAsync(room.Name, active.UserId);
            case TurnStops when isTold:
                await matches.EndTurnAsync(room.Name, player.UserId);
                break;
            case GameEnds when OwnerOf(room, content, place: 0) is { } winner:
                if (winner != player)
                    await matches.ForfeitAsync(room.Name, player.UserId);
                else if (isTold && Array.Find(room.Players, other => other != player) is { } loser)
                    await matches.ClaimAsync(room.Name, loser.UserId);
                break;
            case PlayerResigns when OwnerOf(room, content, place: 0) == player:
                await matches.ForfeitAsync(room.Name, player.UserId);
                break;
        }
        return true;
    }

    static RoomPlayer? OwnerOf(Room room, object? content, int place) => Find(room, content, place) is { } item ? room.Find(item.Owner) : null;

    /// <summary>The object that stands for a player, by the id at this place of the event.</summary>
    static NetworkObject? Find(Room room, object? content, int place) =>
        content is object?[] fields && fields.ElementAtOrDefault(place) is int viewId ? Array.Find(room.Objects, item => item.ViewId == viewId) : null;
}
