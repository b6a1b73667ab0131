using Korvu.Engine.Inputs;
using Korvu.Game.Screens.Rewards.Chests;
using Korvu.Game.Screens.Rewards.Opening;
using Korvu.Game.Tests.UI;

namespace Korvu.Benchmarks.Evening;

/// <summary>Opens the chest from the tutorial and looks at all rewards in it.</summary>
sealed class ChestOpener(World world, PlayerInput input)
{
    const int TimeoutSeconds = 120;

    static UIPanelService Panels => Service.Get<UIPanelService>();

    public void Open()
    {
        Tap(world.FindAll<UI_MainMenu_2DChestItem>().First(static slot => slot.currentChest is not null));
        Tap(Panels.GetPanel<PNL_ChestUnlockPanel>().primaryButton);
        var rewards = Panels.GetPanel<PNL_RewardOpening>();
        WaitFor(() => rewards.Object.IsActive);
        WaitFor(() =>
        {
            input.Press(Key.Enter);
            return !rewards.Object.IsActive;
        });
    }

    void Tap(Component target)
    {
        input.Tap(PlayerInput.GetCenter(target.Object));
        input.WaitOneFrame(1);
    }

    void WaitFor(Func<bool> isDone)
    {
        for (var seconds = 0; !isDone(); seconds++, input.WaitOneFrame(1))
            if (seconds == TimeoutSeconds)
                throw new InvalidOperationException("The chest stays as it is.");
    }
}
