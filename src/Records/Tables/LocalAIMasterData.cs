namespace Korvu.Records.Tables;

/// <summary>A computer opponent whom the player can choose. The last one in the table is the Dojo Master.</summary>
public class LocalAIMasterData
{
    /// <summary>Only the Dojo Master has this <see cref="levelReq"/> or a higher one.</summary>
    public const int DojoMasterLevel = 50;

    public int id;
    public string locId = "";
    public string displayName = "";
    public int discipline;
    public int korvuTrait_Fur;
    public int korvuTrait_Eyes;
    public int korvuTrait_Mouth;
    public int korvuTrait_Clothes;
    public int korvuTrait_Headwear;
    public int korvuTrait_Accessory;
    public int korvuPowerId;
    public int[] deckCardIds = [];
    public int selectedCardBack;

    /// <summary>
    /// The player's level at which the Dojo Master becomes available. The other masters come with their disciplines.
    /// </summary>
    public int levelReq;
}
