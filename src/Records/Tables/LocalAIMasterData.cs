namespace Korvu.Records.Tables;

/// <summary>A computer opponent with a name. The last row of its table is the dojo master.</summary>
public class LocalAIMasterData
{
    /// <summary>All other masters become available at a lower level.</summary>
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
    public int levelReq;
}
