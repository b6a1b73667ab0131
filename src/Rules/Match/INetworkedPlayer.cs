namespace Korvu.Gameplay;

/// <summary>A player in the room of the match.</summary>
public interface INetworkedPlayer
{
    /// <summary>The player's network id, the same on every device.</summary>
    int viewID { get; }

    /// <summary>False for the computer.</summary>
    bool isHuman { get; }

    /// <summary>
    /// Whether this device controls the player. In a match without a server, it also controls the computer.
    /// </summary>
    bool belongsToThisDevice { get; }
}
