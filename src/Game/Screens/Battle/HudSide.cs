using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Battle;

/// <summary>
/// The part of the HUD that belongs to one player. It shows the values that it receives. It only reads names and
/// pictures from the match.
/// </summary>
sealed class HudSide : Component
{
    const int EndlessHealth = 1000, UnknownHealth = -1;
    const float ChangeTime = 2, CostTime = 0.4f;

    /// <summary>A hero without a weapon is shown with the icon of this power.</summary>
    internal const KorvPower UnarmedPower = KorvPower.AncientInstincts;

    static readonly Color Hurt = Color.Parse("#FF6A5A"), Healed = Color.Parse("#A8F07A");

    public bool isLocal;
    public UILocLabelTextMesh playerName = null!, healthText = null!, manaCountText = null!,
        armorText = null!, healthChanged = null!;
    public UILocLabelTextMesh weaponAttack = null!, weaponDurability = null!, powerCostText = null!;
    public UILocLabelTextMesh deckCount = null!, handCount = null!;
    public Painting weaponImage = null!, powerImage = null!;
    public SceneObject manaDisabled = null!, powerHighlight = null!, powerHighlightSelected = null!;
    public OverloadBadge overload = null!;

    /// <summary>One light for each point of mana that a turn can have. The opponent's side has no lights.</summary>
    public List<Image> barkPips = [];

    int previousHealth = UnknownHealth, powerCost, currentMana;
    Routine? changeRoutine;
    readonly RecentChangeSum recentChanges = new();
    bool isPowerReady = true;

    public PlayerUIBlock Block =>
        new(healthText.Background, armorText.Background, manaCountText.Background, weaponImage.Area, powerImage.Area);

    internal RuntimeCard? Weapon => Player?.weapons.cards is [var weapon, ..] ? weapon : null;

    internal PlayerInfo? Player =>
        isLocal ? GameplayService.gameState.currentPlayer : GameplayService.gameState.currentOpponent;

    /// <summary>Removes everything that the previous match has left.</summary>
    public void Clear()
    {
        previousHealth = UnknownHealth;
        healthChanged.Object.SetActive(false);
        overload.Show(0, 0);
        SetWeapon(0, 0);
        SetArmor(0);
        // Before the match begins, the numbers are empty. With 0 Life, a hero would look dead.
        healthText.SetTextDirectly("");
        manaCountText.SetTextDirectly("");
        deckCount.SetTextDirectly("");
        if (!isLocal)
            handCount.SetTextDirectly("");
    }

    public void SetHealthCount(int count)
    {
        healthText.ChangeText(count < EndlessHealth ? $"{count}" : "&&");
        if (previousHealth != UnknownHealth && count < EndlessHealth && count != previousHealth)
        {
            changeRoutine?.Stop();
            changeRoutine = StartRoutine(ShowChange(recentChanges.Add(count - previousHealth, Time.Now)));
        }
        previousHealth = count;
    }

    public void SetManaCount(Stat mana)
    {
        currentMana = mana.effectiveValue;
        UpdatePowerColor();
        manaCountText.ChangeText($"{currentMana}");
        manaDisabled.SetActive(currentMana <= 0);
        for (var i = 0; i < barkPips.Count; i++)
            barkPips[i].Color = i < currentMana ? Color.White : Color.White.WithAlpha(0.22f);
        if (mana.modifiers.Count > 0)
            overload.Show(SumLockedMana(modifier => modifier.delay > 0),
                SumLockedMana(modifier => modifier.delay == 0));

        int SumLockedMana(Func<StatModifier, bool> isIncluded) => mana.modifiers.Values.ToArray()
            .Where(modifier => modifier.value < 0 && isIncluded(modifier)).Sum(modifier => modifier.value);
    }

    public void SetArmor(int armor)
    {
        armorText.Background.Object.SetActive(armor > 0);
        armorText.ChangeText($"{armor}");
    }

    public void SetWeapon(int attack, int durability)
    {
        // The opponent's weapon may have no Attack for a while, and the player must see when it returns.
        var isGone = isLocal ? attack <= 0 || durability <= 0 : attack <= 0 && durability <= 0;
        weaponImage.Object.SetActive(!isGone);
        if (isGone)
            return;
        weaponImage.Artwork = Weapon is { } weapon
            ? Medal.Create(CardService.instance.GetRequiredUICardData(weapon.cardId))
            : CreatePowerMedal(AbilityService.instance.GetKorvPowerData((int)UnarmedPower));
        weaponAttack.ChangeText($"{attack}");
        weaponDurability.ChangeText($"{durability}");
    }

    public void SetPowerManaCost(int cost)
    {
        powerCost = cost;
        if (Player?.korvPower is { } power)
            powerImage.Artwork = CreatePowerMedal(power.powerReference);
        powerCostText.SetTextDirectly($"{cost}");
        UpdatePowerColor();
    }

    /// <param name="isReady">Whether the power is still unused in this turn.</param>
    public void ShowPowerReady(bool isReady)
    {
        isPowerReady = isReady;
        UpdatePowerColor();
        var (badge, scale) = (powerCostText.Background.Object, isReady ? 1 : 0);
        if (badge.LocalScale.X != scale)
            badge.ScaleTo(scale, CostTime).With(Ease.Linear);
    }

    /// <summary>Names of players end with a number, which is not needed here.</summary>
    public void SetName(string? name) => playerName.SetTextDirectly(PlayerNames.Shorten(name));

    /// <summary>
    /// Returns the weapon or hero power at this point of the screen. Pointer events pass through them to the table.
    /// </summary>
    internal RectTransform? FindMedal(Vector2 point)
    {
        return IsAt(weaponImage) ? weaponImage.Area : Player?.korvPower is not null && IsAt(powerImage)
            ? powerImage.Area : null;

        bool IsAt(Painting medal) =>
            medal.IsActiveAndEnabled && medal.Area.FromScreen(point) is { } localPoint
            && medal.Area.Rect.Contains(localPoint);
    }

    internal static Medal CreatePowerMedal(FullKorvuPowerItem power) =>
        new(power.localData?.iconName is { Length: > 0 } icon ? icon : "paw-print", Color.Parse("#C2553A"));

    /// <summary>Hides the number of cards in the deck while an enlarged card covers it.</summary>
    protected override void Update()
    {
        if (!isLocal)
            return;
        var count = deckCount.Background;
        var card = GameplayService.gameplayUIManager?.EnlargedCard?.sortingGroup.RectTransform;
        var isCovered = card?.FromScreen(count.ToScreen(count.Rect.Center)) is { } localPoint
            && card.Rect.Contains(localPoint);
        count.Object.SetActive(!isCovered);
    }

    void UpdatePowerColor() => powerImage.Color = isPowerReady && currentMana >= powerCost ? Color.White
        : Color.Parse("#8E8092");

    IEnumerator ShowChange(int difference)
    {
        healthChanged.SetTextDirectly($"{difference:+0;-0}");
        healthChanged.TextColour = difference < 0 ? Hurt : Healed;
        healthChanged.Object.SetActive(difference != 0);
        healthChanged.Object.Bounce();
        yield return Wait.Seconds(ChangeTime);
        healthChanged.Object.SetActive(false);
    }
}
