namespace Varnkit;

/// <summary>The match begins.</summary>
public class StartGameMessage : SeralizedMessage
{
    public int recipientNetId;

    /// <summary>In seconds; without a limit 0 or less.</summary>
    public int turnDuration;

    /// <summary>The recipient.</summary>
    public NetPlayerInfo player = new();
    public NetPlayerInfo opponent = new();

    /// <summary>The random numbers of every copy start from it.</summary>
    public int rngSeed;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref recipientNetId);
        fields.Field(ref turnDuration);
        fields.Field(ref player);
        fields.Field(ref opponent);
        fields.Field(ref rngSeed);
    }
}
