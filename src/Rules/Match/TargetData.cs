namespace Varnkit;

/// <summary>The target of a play, an attack or a power.</summary>
public class TargetData
{
    public bool hasTarget;

    /// <summary>The network id of the targeted hero's player, or of the owner of the targeted card.</summary>
    public int targetPhotonID;

    /// <summary>The hero itself is the target.</summary>
    public bool targetPlayer;
    public int cardInstance;

    public static TargetData Hero(PlayerInfo player) => new() { hasTarget = true, targetPhotonID = player.photonID, targetPlayer = true };

    public static TargetData Card(RuntimeCard card) =>
        new() { hasTarget = true, targetPhotonID = card.ownerPlayer!.photonID, cardInstance = card.instanceId };

    public object[] SeralizeData() => [hasTarget, targetPhotonID, targetPlayer, cardInstance];

    public void DeseralizeData(object data)
    {
        if (data is not object[] values || values is not [bool has, int photonID, bool player, int card, ..])
            throw new ArgumentException("A target is an array of a boolean, an integer, a boolean and an integer.", nameof(data));
        (hasTarget, targetPhotonID, targetPlayer, cardInstance) = (has, photonID, player, card);
    }
}
