using Korvu.Records.Tables;

namespace Korvu.Records.Content;

/// <summary>A computer opponent with his own deck, as designers write it. The last row is the Dojo Master.</summary>
public class MasterRow : OpponentRow
{
    public int id;

    /// <summary>The ids of his 40 cards.</summary>
    public int[] deck = [];
    public int cardBack;

    /// <summary>
    /// The player's level at which the Dojo Master becomes available. The other masters come with their disciplines.
    /// </summary>
    public int level;

    public LocalAIMasterData ToMaster(Func<string, int> getTraitId) => new()
    {
        id = id,
        displayName = name,
        discipline = (int)discipline,
        korvuTrait_Fur = getTraitId(fur),
        korvuTrait_Eyes = getTraitId(eyes),
        korvuTrait_Mouth = getTraitId(mouth),
        korvuTrait_Clothes = getTraitId(clothes),
        korvuTrait_Headwear = getTraitId(headwear),
        korvuTrait_Accessory = getTraitId(accessory),
        korvuPowerId = (int)power,
        deckCardIds = deck,
        selectedCardBack = cardBack,
        levelReq = level,
    };
}
