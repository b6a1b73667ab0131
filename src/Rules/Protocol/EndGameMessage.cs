namespace Varnkit;

/// <summary>The match is over.</summary>
public class EndGameMessage : SeralizedMessage
{
    /// <summary>The network id of the winner. 0 if there is none.</summary>
    public int winnerPlayerIndex;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref winnerPlayerIndex);
    }
}
