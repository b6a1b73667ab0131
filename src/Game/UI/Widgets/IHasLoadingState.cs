namespace Korvu.Game.UI.Widgets;

public interface IHasLoadingState
{
    /// <summary>Also true if there is nothing to paint.</summary>
    bool IsReady { get; }

    static bool AreAllReady(World world) => world.FindAll<IHasLoadingState>().All(static picture => picture.IsReady);
}
