namespace Varnkit;

/// <summary>The match begins.</summary>
public class StartGameMessage : SeralizedMessage
{
    public int recipientNetId;

    /// <summary>The duration of a turn in seconds. 0 or less means that there is no limit.</summary>
    public int turnDuration;

    /// <summary>The player whose device gets the message.</summary>
    public NetPlayerInfo player = new();
    public NetPlayerInfo opponent = new();

    /// <summary>The seed for the random numbers during the match.</summary>
    public int rngSeed;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref recipientNetId);
        fields.ReadOrWrite(ref turnDuration);
        fields.ReadOrWrite(ref player);
        fields.ReadOrWrite(ref opponent);
        fields.ReadOrWrite(ref rngSeed);
    }
}
