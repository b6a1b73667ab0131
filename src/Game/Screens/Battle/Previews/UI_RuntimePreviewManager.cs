namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Shows an enlarged card or hero power with explanations. It can stay open until the player taps.</summary>
public abstract class UI_RuntimePreviewManager : Component
{
    Action? waitForTap;

    /// <summary>The effects that need an explanation, because the texts of cards only name them.</summary>
    public List<AbilityEffect> effectWhiteList = [AbilityEffect.Stun, AbilityEffect.PermaStun, AbilityEffect.Purify];

    public Button overlayButton = null!;
    public SceneObject tapToCloseText = null!;

    internal PreviewNotes notes = null!;

    /// <summary>Keeps the preview open and blocks the board until the next tap, which runs the action.</summary>
    public void WaitForTap(Action _afterTap)
    {
        waitForTap = _afterTap;
        SetWaiting(true);
    }

    /// <summary>Closes a preview that waits for a tap, as if the player had tapped.</summary>
    /// <returns>Whether the preview was waiting.</returns>
    public bool StopWaiting()
    {
        if (waitForTap is null)
            return false;
        UI_ScreenTap();
        return true;
    }

    public void UI_ScreenTap()
    {
        var afterTap = waitForTap;
        waitForTap = null;
        afterTap?.Invoke();
        SetWaiting(false);
    }

    protected static void RemoveTargetingArrow()
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.currentTargetArrow.NullIfDestroyed()?.Object.Destroy();
    }

    /// <summary>Returns the keywords of a hero power with their explanations.</summary>
    internal IEnumerable<(string Name, string Text)> Explain(RuntimePower power) =>
        [.. ExplainPassives([], power.abilities), .. ExplainEffects(power.abilities)];

    /// <param name="activeEffect">An effect that currently applies to the card, such as a stun.</param>
    protected IEnumerable<(string, string)> ExplainEffects(IEnumerable<RuntimeAbility> abilities,
        AbilityEffect? activeEffect = null) => abilities
            .Select(static ability => ability.abilityEffectType)
            .Concat(activeEffect is { } active ? [active] : []).Distinct()
            .Where(effectWhiteList.Contains)
            .Select(effect =>
                (KorvuStringGenerator.GetEffectName((int)effect), KorvuStringGenerator.GetEffectDesc((int)effect)));

    /// <summary>Explains the card's own keywords and the keywords that its abilities give to other cards.</summary>
    protected static IEnumerable<(string, string)> ExplainPassives(IEnumerable<int> ownKeywordIds,
        IEnumerable<RuntimeAbility> abilities)
    {
        var givenKeywordIds = abilities
            .Where(static ability => ability.abilityEffectType == AbilityEffect.ChangePassive)
            .Select(static ability => ability.Get(AbilityKeywords.Passive)).OfType<int>();
        return ownKeywordIds.Concat(givenKeywordIds).Distinct()
            .Select(static id => (KorvuStringGenerator.GetPassiveName(id), KorvuStringGenerator.GetPassiveDesc(id)));
    }

    /// <summary>Adds the parts that all previews have.</summary>
    internal void AddCommonParts()
    {
        notes = PreviewNotes.AddTo(Object);
        var tapArea = Object.AddArea("Tap");
        tapArea.Fill(-600, -600, -600, -600);
        overlayButton = tapArea.Object.Add<Button>();
        tapArea.Object.SiblingIndex = 0;
        // Everything behind the preview is darkened.
        tapArea.Object.Add<Image>(image => image.Color = Color.Ink.WithAlpha(0.5f));
        overlayButton.OnClick += UI_ScreenTap;
        // The hint has a background, because it is in front of the cards in the hand.
        var hint = Object.AddPainting(new ClothStrip(Palette.Plum), "Hint");
        hint.IsRaycastTarget = false;
        hint.Area.Place(new(0.5f, 0), new(0, 60), new(520, 76));
        hint.Object.AddLabel(LocIDs.Battle_TapToClose, TextStyle.Caption with { Size = 42 }).Area.Fill(44, 2, 44, 2);
        tapToCloseText = hint.Object;
        tapArea.Object.SetActive(false);
        tapToCloseText.SetActive(false);
    }

    void SetWaiting(bool isWaiting)
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.inputEnabled = !isWaiting;
        overlayButton.Object.SetActive(isWaiting);
        tapToCloseText.SetActive(isWaiting);
    }
}
