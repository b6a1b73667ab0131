namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>A card of the match with its numbers of now, and what its words mean.</summary>
public sealed class UI_RuntimeCardPreviewManager : UI_RuntimePreviewManager
{
    const string Aura = nameof(TriggerTypes.WhileActive);

    /// <summary>Wears off after the first turn, and still explains what happened in it.</summary>
    const int Eager = (int)CardPassivesEnum.Eager;

    public CardRenderUI cardRenderUI = null!;

    /// <summary>Triggers that say nothing new on a spell: all of them happen when it is played.</summary>
    public List<string> spellEffectBlackList = [nameof(TriggerTypes.OnPlay)];

    public void SetRuntimeCardData(RuntimeCard runtimeCard)
    {
        DropArrow();
        cardRenderUI.RuntimeRenderCard(runtimeCard);
        notes.Show(Explain(runtimeCard));
    }

    /// <summary>What its words mean.</summary>
    internal IEnumerable<(string Name, string Text)> Explain(RuntimeCard card)
    {
        var passives = card.GetPassivesIds();
        // Both are auras by another name.
        var isLeader = passives.Contains((int)CardPassivesEnum.Alpha) || passives.Contains((int)CardPassivesEnum.Beta);
        var triggers = card.GetTriggersIds().Distinct()
            .Where(trigger => !(card.cardType == CardTypesEnum.Spell && spellEffectBlackList.Contains(trigger)) && !(isLeader && trigger == Aura));
        return
        [
            .. ExplainPassives(card.definition.keywords.Exists(static keyword => keyword.passiveId == Eager) ? passives.Prepend(Eager) : passives, card.runtimeAbilities),
            // Its cards speak of "this family" without naming it.
            .. card.runtimeAbilities.Any(static ability => ability.target is EffectTarget.Card_Player_SameType or EffectTarget.Card_Enemy_SameType || ability.triggerType == TriggerTypes.Inspire)
                ? [(KorvuStringGenerator.GetLocID(LocIDs.DeckBuilding_CardFamily), KorvuStringGenerator.GetCardSetName(card.definition.cardSetID))] : Array.Empty<(string, string)>(),
            .. triggers.Select(id => (KorvuStringGenerator.GetTriggerName(id), TellTrigger(card, id))),
            .. ExplainEffects(card.runtimeAbilities, card.IsPurified ? AbilityEffect.Purify : card.IsStunnedForGood ? AbilityEffect.PermaStun : card.HasKeyword(CardPassivesEnum.Stun) ? AbilityEffect.Stun : null),
        ];
    }

    /// <summary>Below its first line stands what only those do who stay on the table.</summary>
    static string TellTrigger(RuntimeCard card, string id)
    {
        var text = KorvuStringGenerator.GetTriggerDesc(id);
        return card.cardType == CardTypesEnum.Fighter ? text : text.Split('\n')[0];
    }

    internal static UI_RuntimeCardPreviewManager AddTo(SceneObject parent) => parent.Add<UI_RuntimeCardPreviewManager>(preview =>
    {
        preview.cardRenderUI = CardViews.Menu(CardQuality.High, fadeIn: false).Instantiate<CardRenderUI>(parent);
        preview.cardRenderUI.Area.At(new(0.5f), new(-240, 0), new(520, 728));
        preview.Furnish();
    });
}
