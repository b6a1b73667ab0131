/*
 * Frees the Korvu's active slot and deletes its decks and chests, all in one player change. Both
 * checks come first, so at least one slot stays occupied.
 */
using Korvu.Server.Economy;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Makes a Korvu inactive. The player keeps it, but loses its decks and chests.</summary>
public sealed class RemoveKorvu(PlayerStore players) : PlayerFunction<PlayfabRemoveKorvuData>(players)
{
    protected override object? Run(Player player, PlayfabRemoveKorvuData request)
    {
        var slot = ActiveKorvuSlots.Find(player, request.korvuID) ?? throw new Refusal("This Korvu is not active.");
        if (ActiveKorvuSlots.CountOccupied(player) == 1)
            throw new Refusal("Your last active Korvu stays.");
        slot.korvuID = 0;
        // A new version makes UpdateDecksData refuse a device that still has the deleted decks:
        // after 7 becomes 8, an upload with 7 fails.
        if (player.Decks.allOwnedDecks.RemoveAll(deck => deck.kavomariID == request.korvuID) > 0)
            player.Decks.SaveVersion++;
        player.Chests.allKorvuChestsData.Remove(request.korvuID);
        return null;
    }
}
