namespace Varnkit;

public class StartTurnMessage : SeralizedMessage
{
    public int viewID;

    /// <summary>The network id of the player whose turn begins.</summary>
    public int activePlayer;
    public int turn;

    public NetPlayerInfo player = new();

    public NetPlayerInfo opponent = new();

    /// <summary>In seconds. 0 means that there is no limit.</summary>
    public int turnDuration;

    /// <summary>Whether the receiving player's own turn begins. This is not sent, but set on arrival.</summary>
    public bool currentPlayerActive;

    protected internal override void ReadOrWrite(WireFields fields)
    {
        fields.ReadOrWrite(ref viewID);
        fields.ReadOrWrite(ref activePlayer);
        fields.ReadOrWrite(ref turn);
        fields.ReadOrWrite(ref player);
        fields.ReadOrWrite(ref opponent);
        fields.ReadOrWrite(ref turnDuration);
    }
}
