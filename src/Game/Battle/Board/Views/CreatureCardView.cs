namespace Korvu.Gameplay;

/// <summary>A fighter in a hand. Changes of its numbers are visible.</summary>
public sealed class CreatureCardView : CardView
{
    public Stat? attackStat { get; private set; }

    public Stat? defenseStat { get; private set; }

    public override void PopulateWithInfo(RuntimeCard newCard)
    {
        base.PopulateWithInfo(newCard);
        (attackStat, defenseStat) =
            (newCard.namedStats.GetOrNone(CardStatsEnum.Attack), newCard.namedStats.GetOrNone(CardStatsEnum.Life));
        if (attackStat is not null)
            attackStat.onValueChanged += ShowNumbers;
        if (defenseStat is not null)
            defenseStat.onValueChanged += ShowNumbers;
        ShowNumbers(0, null, null);
    }

    public override void PopulateWithLibraryInfo(Card definition)
    {
        base.PopulateWithLibraryInfo(definition);
        if (definition.stats is [var attack, var life, ..])
            Show(attack, life);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (attackStat is not null)
            attackStat.onValueChanged -= ShowNumbers;
        if (defenseStat is not null)
            defenseStat.onValueChanged -= ShowNumbers;
    }

    void ShowNumbers(int before, Stat? changed, RuntimeCard? cause) => Show(attackStat, defenseStat);

    void Show(Stat? attack, Stat? life)
    {
        if (attack is not null)
            cardRender.SetAttack(attack.effectiveValue, 0);
        if (life is not null)
            cardRender.SetLife(life.effectiveValue, true, 0);
    }
}
