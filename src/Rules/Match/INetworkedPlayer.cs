namespace Korvu.Gameplay;

/// <summary>A human or computer player in a match.</summary>
public interface INetworkedPlayer
{
    /// <summary>The player's network id, the same on every device.</summary>
    int viewID { get; }

    bool isHuman { get; }

    /// <summary>In a match without a server, this is also true for the computer player.</summary>
    bool belongsToThisDevice { get; }
}
