namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Shows a card of the match with its current numbers, and explains its keywords.</summary>
public sealed class UI_RuntimeCardPreviewManager : UI_RuntimePreviewManager
{
    const string AuraTrigger = nameof(TriggerTypes.WhileActive);

    /// <summary>A fighter loses this keyword after its first turn, but the preview still explains it.</summary>
    const int Eager = (int)CardPassivesEnum.Eager;

    public CardRenderUI cardRenderUI = null!;

    /// <summary>Triggers that are not explained for spells, because playing a spell always causes them.</summary>
    public List<string> spellEffectBlackList = [nameof(TriggerTypes.OnPlay)];

    public void SetRuntimeCardData(RuntimeCard runtimeCard)
    {
        RemoveTargetingArrow();
        cardRenderUI.RuntimeRenderCard(runtimeCard);
        notes.Show(Explain(runtimeCard));
    }

    /// <summary>Returns the names and explanations of a card's keywords, family, triggers and effects.</summary>
    internal IEnumerable<(string Name, string Text)> Explain(RuntimeCard card)
    {
        var passives = card.GetPassivesIds();
        // The explanations of the keywords Alpha and Beta already include the aura.
        var isAlphaOrBeta =
            passives.Contains((int)CardPassivesEnum.Alpha) || passives.Contains((int)CardPassivesEnum.Beta);
        var triggers = card.GetTriggersIds().Distinct()
            .Where(trigger => !(card.cardType == CardTypesEnum.Spell && spellEffectBlackList.Contains(trigger))
                && !(isAlphaOrBeta && trigger == AuraTrigger));
        return
        [
            .. ExplainPassives(card.definition.keywords.Exists(static keyword => keyword.passiveId == Eager)
                ? passives.Prepend(Eager) : passives, card.runtimeAbilities),
            // The texts of these cards only say "this family", so a note names the family.
            .. card.runtimeAbilities.Any(static ability => ability.target is EffectTarget.Card_Player_SameType
                or EffectTarget.Card_Enemy_SameType || ability.triggerType == TriggerTypes.Inspire)
                ? [(KorvuStringGenerator.GetLocID(LocIDs.DeckBuilding_CardFamily),
                    KorvuStringGenerator.GetCardSetName(card.definition.cardSetID))] : Array.Empty<(string, string)>(),
            .. triggers.Select(id => (KorvuStringGenerator.GetTriggerName(id), GetTriggerText(card, id))),
            .. ExplainEffects(card.runtimeAbilities, card.IsPurified ? AbilityEffect.Purify : card.IsPermanentlyStunned
                ? AbilityEffect.PermaStun : card.HasKeyword(CardPassivesEnum.Stun) ? AbilityEffect.Stun : null),
        ];
    }

    /// <summary>Explains a trigger. All lines after the first only apply to fighters.</summary>
    static string GetTriggerText(RuntimeCard card, string id)
    {
        var text = KorvuStringGenerator.GetTriggerDesc(id);
        return card.cardType == CardTypesEnum.Fighter ? text : text.Split('\n')[0];
    }

    internal static UI_RuntimeCardPreviewManager AddTo(SceneObject parent) =>
        parent.Add<UI_RuntimeCardPreviewManager>(preview =>
        {
            preview.cardRenderUI = CardTemplates.Menu(CardQuality.High, fadeIn: false)
                .Instantiate<CardRenderUI>(parent);
            preview.cardRenderUI.Area.Place(new(0.5f), new(-240, 0), new(520, 728));
            preview.AddCommonParts();
        });
}
