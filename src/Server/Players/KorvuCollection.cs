/*
 * Lets callers look up and add Korvu by id without knowing which of the records holds them; Find
 * returns null for a missing one, where Get refuses.
 */
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>The player's Korvu, stored in four records. The id of a Korvu determines its record.</summary>
public readonly struct KorvuCollection(List<Dictionary<int, KavomariCharacterPlayfabData>> records)
{
    public IEnumerable<KavomariCharacterPlayfabData> All => records.SelectMany(record => record.Values);

    public KavomariCharacterPlayfabData? Find(int id) => GetRecord(id).GetValueOrDefault(id);

    public KavomariCharacterPlayfabData Get(int id) => Find(id) ?? throw new Refusal("You do not own this Korvu.");

    /// <summary>
    /// Dictionary.Add throws if the id is already there, so callers must check ownership first.
    /// </summary>
    public void Add(KavomariCharacterPlayfabData korvu) =>
        GetRecord(korvu.kavomariID).Add(korvu.kavomariID, korvu);

    /// <summary>
    /// Requires records in the order of GetAllCollectionKeys.
    /// </summary>
    Dictionary<int, KavomariCharacterPlayfabData> GetRecord(int korvuId) =>
        records[UserDataKeys.GetAllCollectionKeys().IndexOf(UserDataKeys.GetKorvuDataSlot(korvuId))];
}
