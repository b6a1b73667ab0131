namespace Korvu.Game.Screens.Battle;

/// <summary>Shows how much mana the player cannot use in the current turn or in the next one.</summary>
sealed class LockedManaBadge : Component
{
    public UILocLabelTextMesh amount = null!;

    bool hasLockedManaThisTurn;

    /// <summary>Both numbers are 0 or negative.</summary>
    public void Show(int manaChangeNextTurn, int manaChangeNow)
    {
        hasLockedManaThisTurn = manaChangeNow != 0;
        var shownNumber = manaChangeNextTurn != 0 ? manaChangeNextTurn : manaChangeNow;
        if (shownNumber != 0)
            amount.SetTextDirectly($"{shownNumber}");
        if (Object.IsActiveSelf == (shownNumber != 0))
            return;
        Object.SetActive(shownNumber != 0);
        if (shownNumber != 0)
            Object.Bounce();
    }

    /// <summary>
    /// Called at the end of a turn. A badge that only shows the locked mana of the next turn stays visible.
    /// </summary>
    public void End()
    {
        if (hasLockedManaThisTurn)
            Show(manaChangeNextTurn: 0, manaChangeNow: 0);
    }

    public static LockedManaBadge AddTo(SceneObject manaCounter)
    {
        var plate = manaCounter.AddPlate(Tone.Red);
        plate.Area.Place(new(1, 0), new(6, 2), new(84, 44), new(0.5f));
        plate.Object.SetActive(false);
        var padlock = plate.Object.AddIcon("padlock");
        padlock.Area.Place(new(0, 0.5f), new(4, 0), new(34), new(0, 0.5f));
        var amountText = plate.Object.AddText("", TextStyle.Caption with { Size = 30 });
        amountText.Area.Fill(30, 0, 8);
        return plate.Object.Add<LockedManaBadge>(badge => badge.amount = amountText);
    }
}
