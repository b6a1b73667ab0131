/*
 * Manages a fixed list of slots for a player's active Korvu, in which a korvuID of 0 marks an
 * empty slot. Initialize creates the slots for all disciplines in advance, and the player's level
 * only limits how many may be filled. The other methods search that list, so Initialize must come
 * first.
 */
using Korvu.Server.Content;
using Korvu.Server.Players;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Economy;

/// <summary>The slots for a player's active Korvu. Only these can play matches.</summary>
public static class ActiveKorvuSlots
{
    public const int InitialCount = 6;

    /// <summary>
    /// If disciplines require levels 3, 5 and 9, a player of level 5 has 6 + 2 = 8 slots.
    /// </summary>
    public static int CountUnlocked(Player player, ContentLookup data) =>
        InitialCount + data.Disciplines.Values.Count(discipline => discipline.levelRequirement <= player.Level);

    public static void Initialize(Player player, ContentLookup data)
    {
        player.KorvuSlots.purchasedSlots = CountUnlocked(player, data);
        player.KorvuSlots.allActiveSlots = [.. Enumerable.Range(0, InitialCount + data.Disciplines.Count)
            .Select(slotId => new KorvuSlotsPlayfabData.ActiveSlotData { slotID = slotId })];
    }

    public static void Occupy(Player player, int korvuId, ContentLookup data)
    {
        var slots = player.KorvuSlots;
        // Counted again, because the level may have risen since the last time.
        slots.purchasedSlots = CountUnlocked(player, data);
        if (CountOccupied(player) >= slots.purchasedSlots)
            throw new Refusal("All your places for active Korvu are taken.");
        slots.allActiveSlots.First(slot => slot.korvuID == 0).korvuID = korvuId;
    }

    public static int CountOccupied(Player player) => player.KorvuSlots.allActiveSlots.Count(slot => slot.korvuID != 0);

    public static KorvuSlotsPlayfabData.ActiveSlotData? Find(Player player, int korvuId) =>
        player.KorvuSlots.allActiveSlots.Find(slot => slot.korvuID == korvuId);
}
