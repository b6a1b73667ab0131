namespace Korvu.Gameplay;

/// <summary>A fighter's card in the player's hand.</summary>
public sealed class CreatureCardView : CardView
{
    public Stat? attackStat { get; private set; }

    public Stat? defenseStat { get; private set; }

    public override void PopulateWithInfo(RuntimeCard newCard)
    {
        base.PopulateWithInfo(newCard);
        (attackStat, defenseStat) =
            (newCard.namedStats.GetOrNull(CardStatsEnum.Attack), newCard.namedStats.GetOrNull(CardStatsEnum.Life));
        if (attackStat is not null)
            attackStat.onValueChanged += UpdateStats;
        if (defenseStat is not null)
            defenseStat.onValueChanged += UpdateStats;
        UpdateStats(previousValue: 0, changedStat: null, cause: null);
    }

    public override void PopulateWithLibraryInfo(Card definition)
    {
        base.PopulateWithLibraryInfo(definition);
        if (definition.stats is [var attack, var life, ..])
            ShowStats(attack, life);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (attackStat is not null)
            attackStat.onValueChanged -= UpdateStats;
        if (defenseStat is not null)
            defenseStat.onValueChanged -= UpdateStats;
    }

    void UpdateStats(int previousValue, Stat? changedStat, RuntimeCard? cause) => ShowStats(attackStat, defenseStat);

    void ShowStats(Stat? attack, Stat? life)
    {
        if (attack is not null)
            cardRender.SetAttack(attack.effectiveValue, lerpTime: 0);
        if (life is not null)
            cardRender.SetLife(life.effectiveValue, displayStatChange: true, lerpTime: 0);
    }
}
