namespace Varnkit;

public class GamePausedMessage : SeralizedMessage
{
    public int gamePaused;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.Field(ref gamePaused);
    }
}
