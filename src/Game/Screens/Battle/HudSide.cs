using Korvu.Engine.Tweens;

namespace Korvu.Game.Screens.Battle;

/// <summary>Shows the name, numbers, weapon and hero power of one player during a match.</summary>
sealed class HudSide : Component
{
    const float HealthChangeDuration = 2, CostScaleDuration = 0.4f;

    static readonly Color DamageColor = Color.Parse("#FF6A5A"), HealingColor = Color.Parse("#A8F07A");

    public bool isLocal;
    public UILocLabelTextMesh playerName = null!, healthText = null!, manaCountText = null!,
        armorText = null!, healthChangeText = null!;
    public UILocLabelTextMesh weaponAttackText = null!, weaponDurabilityText = null!, powerCostText = null!;
    public UILocLabelTextMesh deckCountText = null!, handCountText = null!;
    public ArtworkImage weaponImage = null!, powerImage = null!;
    public SceneObject manaDisabled = null!, powerHighlight = null!, powerHighlightSelected = null!;
    public LockedManaBadge lockedManaBadge = null!;
    public List<Image> manaLights = [];

    int? previousHealth;
    int powerCost, currentMana;
    Routine? healthChangeRoutine;
    readonly RecentChangeSum recentHealthChanges = new();
    bool isPowerUnusedThisTurn = true;

    public PlayerUIBlock Block =>
        new(healthText.ParentArea, armorText.ParentArea, manaCountText.ParentArea, weaponImage.Area, powerImage.Area);

    internal RuntimeCard? Weapon => Player?.weapons.cards is [var weapon, ..] ? weapon : null;

    internal PlayerInfo? Player =>
        isLocal ? GameplayService.gameState.currentPlayer : GameplayService.gameState.currentOpponent;

    public void Clear()
    {
        previousHealth = null;
        healthChangeText.Object.SetActive(false);
        lockedManaBadge.Show(manaChangeNextTurn: 0, manaChangeNow: 0);
        SetWeapon(attack: 0, durability: 0);
        SetArmor(0);
        // With 0 instead of an empty text, the hero would look dead until the match begins.
        healthText.SetTextDirectly("");
        manaCountText.SetTextDirectly("");
        deckCountText.SetTextDirectly("");
        if (!isLocal)
            handCountText.SetTextDirectly("");
    }

    public void SetHealth(int count)
    {
        var isNumberShown = count < 1000;
        // The text "&&" stands for a very high number.
        healthText.ChangeAndBounce(isNumberShown ? $"{count}" : "&&");
        if (isNumberShown && previousHealth is { } previous && count != previous)
        {
            healthChangeRoutine?.Stop();
            var recentChangeSum = recentHealthChanges.Add(count - previous, Time.Now);
            healthChangeRoutine = StartRoutine(ShowHealthChange(recentChangeSum));
        }
        previousHealth = count;
    }

    public void SetMana(Stat mana)
    {
        currentMana = mana.effectiveValue;
        UpdatePowerColor();
        manaCountText.ChangeAndBounce($"{currentMana}");
        manaDisabled.SetActive(currentMana <= 0);
        for (var i = 0; i < manaLights.Count; i++)
            manaLights[i].Color = i < currentMana ? Color.White : Color.White.WithAlpha(0.22f);
        if (mana.modifiers.Count > 0)
            lockedManaBadge.Show(
                manaChangeNextTurn: SumNegativeModifiers(modifier => modifier.delay > 0),
                manaChangeNow: SumNegativeModifiers(modifier => modifier.delay == 0));

        int SumNegativeModifiers(Func<StatModifier, bool> isIncluded) => mana.modifiers.Values.ToArray()
            .Where(modifier => modifier.value < 0 && isIncluded(modifier)).Sum(modifier => modifier.value);
    }

    public void SetArmor(int armor)
    {
        armorText.ParentArea.Object.SetActive(armor > 0);
        armorText.ChangeAndBounce($"{armor}");
    }

    public void SetWeapon(int attack, int durability)
    {
        var isGone = isLocal ? attack <= 0 || durability <= 0 : attack <= 0 && durability <= 0;
        weaponImage.Object.SetActive(!isGone);
        if (isGone)
            return;
        // Exhibits show the HUD without a match. Their weapon has no card, so it gets the medal of a power.
        weaponImage.Artwork = Weapon is { } weapon
            ? Medal.Create(CardService.instance.GetRequiredUICardData(weapon.cardId))
            : CreatePowerMedal(AbilityService.instance.GetKorvPowerData((int)KorvPower.AncientInstincts));
        weaponAttackText.ChangeAndBounce($"{attack}");
        weaponDurabilityText.ChangeAndBounce($"{durability}");
    }

    public void SetPowerCost(int cost)
    {
        powerCost = cost;
        if (Player?.korvPower is { } power)
            powerImage.Artwork = CreatePowerMedal(power.powerReference);
        powerCostText.SetTextDirectly($"{cost}");
        UpdatePowerColor();
    }

    public void SetPowerUnusedThisTurn(bool isUnusedThisTurn)
    {
        isPowerUnusedThisTurn = isUnusedThisTurn;
        UpdatePowerColor();
        var (badge, scale) = (powerCostText.ParentArea.Object, isUnusedThisTurn ? 1 : 0);
        if (badge.LocalScale.X != scale)
            badge.ScaleTo(scale, CostScaleDuration).WithEase(Ease.Linear);
    }

    public void SetName(string? name) => playerName.SetTextDirectly(PlayerNames.Shorten(name));

    internal RectTransform? FindWeaponOrPowerArea(Vector2 point)
    {
        return IsAt(weaponImage) ? weaponImage.Area : Player?.korvPower is not null && IsAt(powerImage)
            ? powerImage.Area : null;

        bool IsAt(ArtworkImage medal) =>
            medal.IsActiveAndEnabled && medal.Area.ScreenToLocal(point) is { } localPoint
            && medal.Area.Rect.Contains(localPoint);
    }

    internal static Medal CreatePowerMedal(FullKorvuPowerItem power) =>
        new(power.localData?.iconName is { Length: > 0 } icon ? icon : "paw-print", Color.Parse("#C2553A"));

    protected override void Update()
    {
        if (!isLocal)
            return;
        var deckCountArea = deckCountText.ParentArea;
        var enlargedCardArea = GameplayService.gameplayUIManager?.EnlargedCard?.sortingGroup.RectTransform;
        var isCovered =
            enlargedCardArea?.ScreenToLocal(deckCountArea.LocalToScreen(deckCountArea.Rect.Center)) is { } localPoint
            && enlargedCardArea.Rect.Contains(localPoint);
        deckCountArea.Object.SetActive(!isCovered);
    }

    void UpdatePowerColor() => powerImage.Color = isPowerUnusedThisTurn && currentMana >= powerCost ? Color.White
        : Color.Parse("#8E8092");

    IEnumerator ShowHealthChange(int difference)
    {
        healthChangeText.SetTextDirectly($"{difference:+0;-0}");
        healthChangeText.TextColour = difference < 0 ? DamageColor : HealingColor;
        healthChangeText.Object.SetActive(difference != 0);
        healthChangeText.Object.Bounce();
        yield return Wait.Seconds(HealthChangeDuration);
        healthChangeText.Object.SetActive(false);
    }
}
