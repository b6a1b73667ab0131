/*
 * Builds the tooltip text for an outcome from pairs of a name and a text. List yields a pair for
 * each change that took place, and Explain has the tooltip format them, so their order here is the
 * order in which they are passed on. An outcome can yield several pairs, since the checks do not
 * exclude each other.
 */
namespace Korvu.Game.Screens.Battle.History;

/// <summary>Describes an outcome in words, to explain its signs.</summary>
static class OutcomeWords
{
    public static string Explain(Outcome told) => Tooltip.FormatGlossary(List(told));

    static IEnumerable<(string Name, string Text)> List(Outcome told)
    {
        // Being destroyed takes precedence over being undamaged, and that over being unchanged, so
        // only one of the three texts appears.
        if (told.IsDestroyedByEffect || told.IsUndamaged || told.IsUnchanged)
            yield return (told.Text, Say(told.IsDestroyedByEffect ? LocIDs.Outcome_KnockedOut
                : told.IsUndamaged ? LocIDs.Outcome_Spared : LocIDs.Outcome_Unchanged));
        // A temporary attack change of 2 reads "+2" followed by the localized note in brackets.
        if (told.attack != 0)
            yield return (Say(LocIDs.Outcome_Attack),
                $"{told.attack:+0;-0}{(told.IsTemporary ? $" ({Say(LocIDs.Outcome_Lent)})" : "")}");
        // Zero entries are skipped below, so setting life to 0 for a destroyed target suppresses
        // its stamina line.
        foreach (var (what, change) in new[]
        {
            (LocIDs.Outcome_Stamina, told.IsDestroyedByEffect ? 0 : told.life), (LocIDs.Outcome_Armour, told.armour),
            (LocIDs.Outcome_Hand, told.cards), (LocIDs.Outcome_Barks, told.mana),
        })
            if (change != 0)
                yield return (Say(what), $"{change:+0;-0}");
        foreach (var keyword in told.GainedKeywords)
            yield return Explain(keyword);
        // Here the shared label comes first and the keyword's name second, unlike for gained
        // keywords.
        foreach (var keyword in told.LostKeywords)
            yield return (Say(LocIDs.Outcome_Lost), Explain(keyword).Name);
        if (told.IsPurified)
            yield return Explain(AbilityEffect.Purify);
        if (told.HasDelayedChange)
            yield return (Say(LocIDs.Outcome_Later), Say(LocIDs.Outcome_MoreLater));
        if (told.IsInHand)
            yield return (Say(LocIDs.Outcome_Hand), Say(LocIDs.Outcome_InHand));
    }

    /// <summary>Stun is a keyword in the rules, but players know it as an effect.</summary>
    static (string Name, string Text) Explain(CardPassivesEnum keyword) =>
        keyword == CardPassivesEnum.Stun ? Explain(AbilityEffect.Stun)
        : (KorvuStringGenerator.GetPassiveName((int)keyword), KorvuStringGenerator.GetPassiveDesc((int)keyword));

    static (string Name, string Text) Explain(AbilityEffect effect) =>
        (KorvuStringGenerator.GetEffectName((int)effect), KorvuStringGenerator.GetEffectDesc((int)effect));

    static string Say(LocID text) => KorvuStringGenerator.GetLocID(text);
}
