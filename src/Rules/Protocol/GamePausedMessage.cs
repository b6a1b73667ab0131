namespace Varnkit;

public class GamePausedMessage : SeralizedMessage
{
    /// <summary>1 to pause the match, 0 to continue it.</summary>
    public int gamePaused;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref gamePaused);
    }
}
