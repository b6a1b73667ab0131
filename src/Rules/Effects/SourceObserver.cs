namespace Korvu;

/// <summary>Ends an aura when the card with the aura leaves play.</summary>
class SourceObserver(Action onSourceLeft)
{
    readonly List<RuntimeZone> watchedZones = [];

    public void Watch(RuntimeCard source) =>
        Watch(source, source.cardType == CardTypesEnum.Weapon ? GameZonesEnum.Weapon : GameZonesEnum.Board);

    /// <summary>Watches a zone until the card leaves it. Further calls for the same zone have no effect.</summary>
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
