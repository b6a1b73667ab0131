namespace Varnkit;

/// <summary>Describes a player who joins the match.</summary>
public class InstantiateMessage : SeralizedMessage
{
    public int korvuID;

    /// <summary>The id of the player's account.</summary>
    public string? playFabID;

    public int korvuPowerID;
    public int cardBackId;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref korvuID);
        fields.ReadOrWrite(ref playFabID);
        fields.ReadOrWrite(ref korvuPowerID);
        fields.ReadOrWrite(ref cardBackId);
    }
}
