namespace Korvu;

/// <summary>
/// Reports when the card that causes an effect leaves play. Each card needs its own observer, because an observer
/// watches only one card in each zone.
/// </summary>
class SourceObserver(Action onSourceLeft)
{
    readonly List<RuntimeZone> watchedZones = [];

    public void Watch(RuntimeCard source, GameZonesEnum zoneType)
    {
        var zone = source.ownerPlayer!.namedZones[zoneType];
        if (watchedZones.Contains(zone)) return;
        watchedZones.Add(zone);
        zone.onCardRemoved += OnCardRemoved;

        void OnCardRemoved(RuntimeCard removedCard)
        {
            if (removedCard.instanceId != source.instanceId) return;
            zone.onCardRemoved -= OnCardRemoved;
            watchedZones.Remove(zone);
            onSourceLeft();
        }
    }
}
