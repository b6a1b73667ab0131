namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Shows a card with its current numbers and explanations.</summary>
public sealed class UI_RuntimeCardPreviewManager : UI_RuntimePreviewManager
{
    const string AuraTrigger = nameof(TriggerTypes.WhileActive);
    const int Eager = (int)CardPassivesEnum.Eager;

    public CardRenderUI cardRenderUI = null!;

    /// <summary>Playing a spell always causes these triggers, so they are not explained for spells.</summary>
    public List<string> spellEffectBlackList = [nameof(TriggerTypes.OnPlay)];

    public void SetRuntimeCardData(RuntimeCard runtimeCard)
    {
        RemoveTargetArrow();
        cardRenderUI.RuntimeRenderCard(runtimeCard);
        notes.Show(GetGlossary(runtimeCard));
    }

    internal IEnumerable<(string Name, string Text)> GetGlossary(RuntimeCard card)
    {
        var passiveIds = card.GetPassivesIds();
        // Eager ends with a fighter's first turn, but players may want to read about it afterwards.
        var explainedPassiveIds = card.definition.keywords.Exists(static keyword => keyword.passiveId == Eager)
            ? passiveIds.Prepend(Eager) : passiveIds;
        // The explanations of the keywords Alpha and Beta also explain auras.
        var hasAlphaOrBeta =
            passiveIds.Contains((int)CardPassivesEnum.Alpha) || passiveIds.Contains((int)CardPassivesEnum.Beta);
        var triggerIds = card.GetTriggersIds().Distinct()
            .Where(id => !(card.cardType == CardTypesEnum.Spell && spellEffectBlackList.Contains(id))
                && !(hasAlphaOrBeta && id == AuraTrigger));
        // The texts of these abilities only say "this family".
        var needsFamilyName = card.runtimeAbilities.Any(static ability =>
            ability.target is EffectTarget.Card_Player_SameType or EffectTarget.Card_Enemy_SameType
            || ability.triggerType == TriggerTypes.Inspire);
        AbilityEffect[] statusEffects = card.HasLostAllAbilities ? [AbilityEffect.Purify]
            : card.IsPermanentlyStunned ? [AbilityEffect.PermaStun]
            : card.HasKeyword(CardPassivesEnum.Stun) ? [AbilityEffect.Stun] : [];
        return
        [
            .. ExplainPassives(explainedPassiveIds, card.runtimeAbilities),
            .. needsFamilyName
                ? [(KorvuStringGenerator.GetLocID(LocIDs.DeckBuilding_CardFamily),
                    KorvuStringGenerator.GetCardSetName(card.definition.cardSetID))] : Array.Empty<(string, string)>(),
            .. triggerIds.Select(id => (KorvuStringGenerator.GetTriggerName(id), GetTriggerText(card, id))),
            .. ExplainEffects(
                card.runtimeAbilities.Select(static ability => ability.abilityEffectType).Concat(statusEffects)),
        ];
    }

    static string GetTriggerText(RuntimeCard card, string triggerId)
    {
        var text = KorvuStringGenerator.GetTriggerDesc(triggerId);
        // All lines after the first only apply to fighters.
        return card.cardType == CardTypesEnum.Fighter ? text : text.Split('\n')[0];
    }

    internal static UI_RuntimeCardPreviewManager AddTo(SceneObject parent) =>
        parent.Add<UI_RuntimeCardPreviewManager>(preview =>
        {
            preview.cardRenderUI = CardTemplates.MenuCard(CardQuality.High, fadeIn: false)
                .Instantiate<CardRenderUI>(parent);
            preview.cardRenderUI.Area.Place(new(0.5f), new(-240, 0), new(520, 728));
            preview.AddCommonParts();
        });
}
