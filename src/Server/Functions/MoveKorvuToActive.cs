using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class MoveKorvuToActive(PlayerStore players, GameData data)
    : PlayerFunction<PlayfabRemoveKorvuData>(players)
{
    protected override object? Run(Player player, PlayfabRemoveKorvuData request)
    {
        // Get refuses a Korvu that the player does not own.
        player.OwnedKorvu.Get(request.korvuID);
        if (ActiveSlots.Find(player, request.korvuID) != null)
            throw new Refusal("This Korvu is active.");
        ActiveSlots.Occupy(player, request.korvuID, data);
        return null;
    }
}
