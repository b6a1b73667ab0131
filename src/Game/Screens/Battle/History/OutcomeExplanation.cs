/*
 * Lists the changes of an outcome as pairs of a name and a text, which Explain passes to the
 * tooltip's glossary format. ListChanges goes from the overall result through the numbers to
 * keywords and other effects, and skips whatever did not change. The two overloads for keywords
 * and effects look up the game's own names and descriptions.
 */
namespace Korvu.Game.Screens.Battle.History;

/// <summary>Explains in words how an action has changed a card or hero.</summary>
static class OutcomeExplanation
{
    public static string Explain(Outcome outcome) => Tooltip.FormatGlossary(ListChanges(outcome));

    static IEnumerable<(string Name, string Text)> ListChanges(Outcome outcome)
    {
        // Uses the sign from the portrait as the name, so players can look up "KO", "0" or "=".
        // The conditions are tested in the same order as in ShortText, so that sign and text
        // agree.
        if (outcome.IsDestroyedByEffect || outcome.HasAvoidedDamage || outcome.ActionChangedNothing)
            yield return (outcome.ShortText, Localize(outcome.IsDestroyedByEffect ? LocIDs.Outcome_KnockedOut
                : outcome.HasAvoidedDamage ? LocIDs.Outcome_Spared : LocIDs.Outcome_Unchanged));
        if (outcome.attack != 0)
        {
            var durationNote = outcome.IsAttackChangeTemporary ? $" ({Localize(LocIDs.Outcome_Lent)})" : "";
            yield return (Localize(LocIDs.Outcome_Attack), $"{outcome.attack:+0;-0}{durationNote}");
        }
        // For a destroyed target, life counts as 0 here, because the "KO" pair already covers the
        // loss.
        foreach (var (labelId, change) in new[]
        {
            (LocIDs.Outcome_Stamina, outcome.IsDestroyedByEffect ? 0 : outcome.life),
            (LocIDs.Outcome_Armour, outcome.armour),
            (LocIDs.Outcome_Hand, outcome.cards), (LocIDs.Outcome_Barks, outcome.mana),
        })
            if (change != 0)
                yield return (Localize(labelId), $"{change:+0;-0}");
        foreach (var keyword in outcome.GainedKeywords)
            yield return Explain(keyword);
        // The keyword's name takes the place of the text, and its description is left out.
        foreach (var keyword in outcome.LostKeywords)
            yield return (Localize(LocIDs.Outcome_Lost), Explain(keyword).Name);
        if (outcome.HasLostAllAbilities)
            yield return Explain(AbilityEffect.Purify);
        if (outcome.AddedDelayedEffect)
            yield return (Localize(LocIDs.Outcome_Later), Localize(LocIDs.Outcome_MoreLater));
        if (outcome.WasCreatedInHand)
            yield return (Localize(LocIDs.Outcome_Hand), Localize(LocIDs.Outcome_InHand));
    }

    /// <summary>Stun is a keyword in the rules, but players know it as an effect.</summary>
    static (string Name, string Text) Explain(CardPassivesEnum keyword) =>
        keyword == CardPassivesEnum.Stun ? Explain(AbilityEffect.Stun)
        : (KorvuStringGenerator.GetPassiveName((int)keyword), KorvuStringGenerator.GetPassiveDesc((int)keyword));

    static (string Name, string Text) Explain(AbilityEffect effect) =>
        (KorvuStringGenerator.GetEffectName((int)effect), KorvuStringGenerator.GetEffectDesc((int)effect));

    static string Localize(LocID textId) => KorvuStringGenerator.GetLocID(textId);
}
