namespace Korvu.Gameplay;

/// <summary>The object that stands for a player in the room of a match.</summary>
public interface INetworkedPlayer
{
    /// <summary>The player's network id, the same on every device.</summary>
    int viewID { get; }

    /// <summary>False for a computer opponent.</summary>
    bool isHuman { get; }

    /// <summary>Whether this device owns it. A device owns its human player and, offline, the computer opponent.</summary>
    bool isMine { get; }
}
