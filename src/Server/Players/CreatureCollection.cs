using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>The player's creatures. They are stored in four blocks, depending on their ids.</summary>
public readonly struct CreatureCollection(List<Dictionary<int, KavomariCharacterPlayfabData>> blocks)
{
    public IEnumerable<KavomariCharacterPlayfabData> All => blocks.SelectMany(block => block.Values);

    public KavomariCharacterPlayfabData? Find(int id) => GetBlock(id).GetValueOrDefault(id);

    public KavomariCharacterPlayfabData Get(int id) => Find(id) ?? throw new Refusal("You do not own this Korvu.");

    public void Add(KavomariCharacterPlayfabData creature) =>
        GetBlock(creature.kavomariID).Add(creature.kavomariID, creature);

    Dictionary<int, KavomariCharacterPlayfabData> GetBlock(int id) =>
        blocks[UserDataKeys.GetAllCollectionKeys().IndexOf(UserDataKeys.GetKorvuDataSlot(id))];
}
