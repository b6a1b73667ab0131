namespace Korvu.Gameplay;

/// <summary>The card of a fighter in a hand. It shows the fighter's current attack and life.</summary>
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
        UpdateStats(0, null, null);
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

    void UpdateStats(int previousValue, Stat? changed, RuntimeCard? cause) => ShowStats(attackStat, defenseStat);

    void ShowStats(Stat? attack, Stat? life)
    {
        if (attack is not null)
            cardRender.SetAttack(attack.effectiveValue, 0);
        if (life is not null)
            cardRender.SetLife(life.effectiveValue, true, 0);
    }
}
