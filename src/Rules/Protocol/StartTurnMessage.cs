namespace Varnkit;

/// <summary>A turn begins.</summary>
public class StartTurnMessage : SeralizedMessage
{
    /// <summary>The recipient.</summary>
    public int viewID;

    /// <summary>Whose turn begins.</summary>
    public int activePlayer;
    public int turn;

    /// <summary>The recipient.</summary>
    public NetPlayerInfo player = new();
    public NetPlayerInfo opponent = new();

    /// <summary>In seconds; without a limit 0.</summary>
    public int turnDuration;

    /// <summary>Whether it is about the local player. Not sent; the receiver fills it in.</summary>
    public bool currentPlayerActive;

    protected internal override void Exchange(WireFields fields)
    {
        fields.Field(ref viewID);
        fields.Field(ref activePlayer);
        fields.Field(ref turn);
        fields.Field(ref player);
        fields.Field(ref opponent);
        fields.Field(ref turnDuration);
    }
}
