namespace Varnkit;

/// <summary>A turn begins.</summary>
public class StartTurnMessage : SeralizedMessage
{
    /// <summary>The network id of the player whose device gets the message.</summary>
    public int viewID;

    /// <summary>The network id of the player whose turn begins.</summary>
    public int activePlayer;
    public int turn;

    /// <summary>The player whose device gets the message.</summary>
    public NetPlayerInfo player = new();

    /// <summary>His opponent.</summary>
    public NetPlayerInfo opponent = new();

    /// <summary>How long the turn takes, in seconds. 0 means without limit.</summary>
    public int turnDuration;

    /// <summary>Whether it is the turn of the player at this device. It is not sent. The receiver sets it.</summary>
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
