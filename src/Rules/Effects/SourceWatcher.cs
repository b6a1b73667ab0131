namespace Korvu;

/// <summary>Tells a lasting effect that its card has left the zone that it works from.</summary>
class SourceWatcher(Action onSourceLeft)
{
    readonly List<RuntimeZone> watched = [];

    /// <summary>Watches the zone that the card works from.</summary>
    public void Watch(RuntimeCard source) =>
        Watch(source, source.cardType == CardTypesEnum.Weapon ? GameZonesEnum.Weapon : GameZonesEnum.Board);

    /// <summary>Watches a zone of the card's owner until the card leaves it, once however often it is asked.</summary>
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
