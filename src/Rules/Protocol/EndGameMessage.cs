namespace Varnkit;

public class EndGameMessage : SeralizedMessage
{
    /// <summary>The network id of the winner, or 0 if nobody has won.</summary>
    public int winnerPlayerIndex;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref winnerPlayerIndex);
    }
}
