namespace Varnkit;

/// <summary>What a networked player brings along when it is made.</summary>
public class InstantiateMessage : SeralizedMessage
{
    /// <summary>The creature of the owner's deck.</summary>
    public int korvuID;

    /// <summary>The owner's account.</summary>
    public string? playFabID;
    public int korvuPowerID;
    public int cardBackId;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref korvuID);
        fields.Field(ref playFabID);
        fields.Field(ref korvuPowerID);
        fields.Field(ref cardBackId);
    }
}
