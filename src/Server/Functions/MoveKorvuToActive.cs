/*
 * Puts an owned but inactive Korvu into an active slot, the reverse of RemoveKorvu. Both checks
 * come before ActiveKorvuSlots.Occupy changes the player; the second keeps one Korvu from filling
 * two slots.
 */
using Korvu.Server.Content;
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

public sealed class MoveKorvuToActive(PlayerStore players, ContentLookup data)
    : PlayerFunction<PlayfabRemoveKorvuData>(players)
{
    protected override object? Run(Player player, PlayfabRemoveKorvuData request)
    {
        // Get refuses a Korvu that the player does not own.
        player.OwnedKorvu.Get(request.korvuID);
        if (ActiveKorvuSlots.Find(player, request.korvuID) != null)
            throw new Refusal("This Korvu is active.");
        ActiveKorvuSlots.Occupy(player, request.korvuID, data);
        return null;
    }
}
