namespace Korvu.Game.Screens.Battle.Previews;

/// <summary>Something of the match, large and explained. It can stay until the player taps.</summary>
public abstract class UI_RuntimePreviewManager : Component
{
    Action? waitForTap;

    /// <summary>Effects that cards name without saying what they do.</summary>
    public List<AbilityEffect> effectWhiteList = [AbilityEffect.Stun, AbilityEffect.PermaStun, AbilityEffect.Purify];

    public Button overlayButton = null!;
    public SceneObject tapToCloseText = null!;

    internal PreviewNotes notes = null!;

    /// <summary>Keeps the preview, and the board from answering, until the next tap, which runs the action.</summary>
    public void WaitForTap(Action _afterTap)
    {
        waitForTap = _afterTap;
        Wait(true);
    }

    /// <summary>Closes a preview that waits for a tap, as if the player had tapped.</summary>
    /// <returns>Whether it has waited.</returns>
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
        Wait(false);
    }

    /// <summary>An arrow that points out of a preview would only confuse.</summary>
    protected static void DropArrow()
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.currentTargetArrow.OrNone()?.Object.Destroy();
    }

    /// <summary>What the words of a power mean.</summary>
    internal IEnumerable<(string Name, string Text)> Explain(RuntimePower power) => [.. ExplainPassives([], power.abilities), .. ExplainEffects(power.abilities)];

    /// <param name="suffered">What somebody has done to the card itself.</param>
    protected IEnumerable<(string, string)> ExplainEffects(IEnumerable<RuntimeAbility> abilities, AbilityEffect? suffered = null) => abilities
        .Select(static ability => ability.abilityEffectType).Concat(suffered is { } done ? [done] : []).Distinct().Where(effectWhiteList.Contains)
        .Select(effect => (KorvuStringGenerator.GetEffectName((int)effect), KorvuStringGenerator.GetEffectDesc((int)effect)));

    /// <summary>Explains keywords of one's own, and those that the abilities give to others.</summary>
    protected static IEnumerable<(string, string)> ExplainPassives(IEnumerable<int> own, IEnumerable<RuntimeAbility> abilities)
    {
        var given = abilities.Where(static ability => ability.abilityEffectType == AbilityEffect.ChangePassive)
            .Select(static ability => ability.Get(AbilityKeywords.Passive)).OfType<int>();
        return own.Concat(given).Distinct().Select(static id => (KorvuStringGenerator.GetPassiveName(id), KorvuStringGenerator.GetPassiveDesc(id)));
    }

    /// <summary>Adds what all previews have.</summary>
    internal void Furnish()
    {
        notes = PreviewNotes.AddTo(Object);
        var tap = Object.AddArea("Tap");
        tap.Fill(-600, -600, -600, -600);
        overlayButton = tap.Object.Add<Button>();
        // All else steps back behind what is explained.
        tap.Object.SiblingIndex = 0;
        tap.Object.Add<Image>(image => image.Color = Color.Ink.WithAlpha(0.5f));
        overlayButton.OnClick += UI_ScreenTap;
        // It lies over the hand, whose names would run into it.
        var hint = Object.AddPainting(new Strip(Dyes.Plum), "Hint");
        hint.RaycastTarget = false;
        hint.Area.At(new(0.5f, 0), new(0, 60), new(520, 76));
        hint.Object.AddLabel(LocIDs.Battle_TapToClose, TypeStyle.Caption with { Size = 42 }).Area.Fill(44, 2, 44, 2);
        tapToCloseText = hint.Object;
        tap.Object.SetActive(false);
        tapToCloseText.SetActive(false);
    }

    void Wait(bool isWaiting)
    {
        if (GameplayService.gameplayUIManager is { } screen)
            screen.inputEnabled = !isWaiting;
        overlayButton.Object.SetActive(isWaiting);
        tapToCloseText.SetActive(isWaiting);
    }
}
