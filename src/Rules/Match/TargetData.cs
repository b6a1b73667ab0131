namespace Varnkit;

/// <summary>The target that a player has chosen for a card, an attack or a power.</summary>
public class TargetData
{
    public bool hasTarget;

    /// <summary>The network id of the player whose hero or card is the target.</summary>
    public int targetPhotonID;

    /// <summary>Whether the target is a hero instead of a card.</summary>
    public bool targetPlayer;

    public int cardInstance;

    public static TargetData Hero(PlayerInfo player) =>
        new() { hasTarget = true, targetPhotonID = player.photonID, targetPlayer = true };

    public static TargetData Card(RuntimeCard card) =>
        new() { hasTarget = true, targetPhotonID = card.ownerPlayer!.photonID, cardInstance = card.instanceId };

    public object[] SeralizeData() => [hasTarget, targetPhotonID, targetPlayer, cardInstance];

    public void DeseralizeData(object data)
    {
        if (data is not object[] values
            || values is not [bool isChosen, int photonID, bool isHero, int instanceId, ..])
            throw new ArgumentException(
                "A target is an array of a boolean, an integer, a boolean and an integer.", nameof(data));
        (hasTarget, targetPhotonID, targetPlayer, cardInstance) = (isChosen, photonID, isHero, instanceId);
    }
}
