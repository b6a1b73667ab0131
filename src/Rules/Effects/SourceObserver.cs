namespace Korvu;

/// <summary>Informs a lasting effect when the card that causes it leaves play.</summary>
class SourceObserver(Action onSourceLeft)
{
    readonly List<RuntimeZone> watched = [];

    /// <summary>Watches the zone in which the card is in play.</summary>
    public void Watch(RuntimeCard source) =>
        Watch(source, source.cardType == CardTypesEnum.Weapon ? GameZonesEnum.Weapon : GameZonesEnum.Board);

    /// <summary>Watches a zone until the card leaves it. Further calls for the same zone have no effect.</summary>
    public void Watch(RuntimeCard source, GameZonesEnum zoneType)
    {
        var zone = source.ownerPlayer!.namedZones[zoneType];
        if (watched.Contains(zone)) return;
        watched.Add(zone);
        zone.onCardRemoved += OnCardRemoved;

        void OnCardRemoved(RuntimeCard removed)
        {
            if (removed.instanceId != source.instanceId) return;
            zone.onCardRemoved -= OnCardRemoved;
            watched.Remove(zone);
            onSourceLeft();
        }
    }
}
