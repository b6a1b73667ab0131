namespace Korvu.Game.Screens.Battle;

/// <summary>Shows locked mana, which the player cannot use in the current turn or in the next one.</summary>
sealed class LockedManaBadge : Component
{
    public UILocLabelTextMesh amount = null!;

    bool hasLockedManaNow;

    /// <param name="lockedNextTurn">The mana that will be locked in the next turn, as 0 or a negative number.</param>
    /// <param name="lockedNow">The mana that is locked in the current turn, as 0 or a negative number.</param>
    public void Show(int lockedNextTurn, int lockedNow)
    {
        hasLockedManaNow = lockedNow != 0;
        var locked = lockedNextTurn != 0 ? lockedNextTurn : lockedNow;
        if (locked != 0)
            amount.SetTextDirectly($"{locked}");
        if (Object.IsActiveSelf == (locked != 0))
            return;
        Object.SetActive(locked != 0);
        if (locked != 0)
            Object.Bounce();
    }

    /// <summary>Called when the player's turn ends, which unlocks the mana.</summary>
    public void End()
    {
        if (hasLockedManaNow)
            Show(0, 0);
    }

    public static LockedManaBadge AddTo(SceneObject manaNumber)
    {
        var plate = manaNumber.AddPlate(Tone.Red);
        plate.Area.Place(new(1, 0), new(6, 2), new(84, 44), new(0.5f));
        plate.Object.SetActive(false);
        var padlock = plate.Object.AddIcon("padlock");
        padlock.Area.Place(new(0, 0.5f), new(4, 0), new(34), new(0, 0.5f));
        var amount = plate.Object.AddText("", TextStyle.Caption with { Size = 30 });
        amount.Area.Fill(30, 0, 8);
        return plate.Object.Add<LockedManaBadge>(badge => badge.amount = amount);
    }
}
