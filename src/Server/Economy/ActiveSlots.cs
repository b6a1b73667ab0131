/*
 * Keeps a player's active Korvu in numbered slots and derives from the player's level how many of
 * these may be used. The list gets its full length in Initialize, which must run before anything
 * is occupied or searched. A slot is empty while its korvuID is 0.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>The slots for a player's active Korvu.</summary>
public static class ActiveSlots
{
    public const int InitialCount = 6;

    public static int CountAvailable(Player player, GameData data) =>
        InitialCount + data.Disciplines.Values.Count(discipline => discipline.levelRequirement <= player.Level);

    public static void Initialize(Player player, GameData data)
    {
        player.Slots.purchasedSlots = CountAvailable(player, data);
        // Includes the slots that are still locked, so a new level needs no change to the list.
        player.Slots.allActiveSlots = [.. Enumerable.Range(0, InitialCount + data.Disciplines.Count)
            .Select(slotId => new KorvuSlotsPlayfabData.ActiveSlotData { slotID = slotId })];
    }

    public static void Occupy(Player player, int creatureId, GameData data)
    {
        var slots = player.Slots;
        slots.purchasedSlots = CountAvailable(player, data);
        // Compares counts, because an empty slot in the list may still be locked.
        if (CountOccupied(player) >= slots.purchasedSlots)
            throw new Refusal("All your places for active Korvu are taken.");
        slots.allActiveSlots.First(slot => slot.korvuID == 0).korvuID = creatureId;
    }

    public static int CountOccupied(Player player) => player.Slots.allActiveSlots.Count(slot => slot.korvuID != 0);

    public static KorvuSlotsPlayfabData.ActiveSlotData? Find(Player player, int creatureId) =>
        player.Slots.allActiveSlots.Find(slot => slot.korvuID == creatureId);
}
