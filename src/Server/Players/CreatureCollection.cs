/*
 * Presents several dictionaries as one collection, in which the id alone decides the dictionary
 * that Find, Get and Add use.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>The player's Korvu, which are stored in four records by their ids.</summary>
public readonly struct CreatureCollection(List<Dictionary<int, KavomariCharacterPlayfabData>> blocks)
{
    public IEnumerable<KavomariCharacterPlayfabData> All => blocks.SelectMany(record => record.Values);

    public KavomariCharacterPlayfabData? Find(int id) => GetRecord(id).GetValueOrDefault(id);

    public KavomariCharacterPlayfabData Get(int id) => Find(id) ?? throw new Refusal("You do not own this Korvu.");

    public void Add(KavomariCharacterPlayfabData creature) =>
        GetRecord(creature.kavomariID).Add(creature.kavomariID, creature);

    /// <summary>
    /// The position of the slot's key among all collection keys is the index, so the blocks must be
    /// in that same order.
    /// </summary>
    Dictionary<int, KavomariCharacterPlayfabData> GetRecord(int korvuId) =>
        blocks[UserDataKeys.GetAllCollectionKeys().IndexOf(UserDataKeys.GetKorvuDataSlot(korvuId))];
}
