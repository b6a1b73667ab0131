namespace Korvu.Gameplay;

/// <summary>Stands for a player on every device in the room of the match.</summary>
public interface INetworkedPlayer
{
    /// <summary>The player's network id, the same on every device.</summary>
    int viewID { get; }

    /// <summary>False for the computer.</summary>
    bool isHuman { get; }

    /// <summary>Whether this device controls the player. Without a server it controls the computer, too.</summary>
    bool isMine { get; }
}
