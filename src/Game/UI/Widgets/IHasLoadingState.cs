/*
 * Tells whether everything that loads in a world is ready; a world without such objects counts as
 * ready.
 */
namespace Korvu.Game.UI.Widgets;

public interface IHasLoadingState
{
    bool IsReady { get; }

    static bool AreAllReady(World world) => world.FindAll<IHasLoadingState>().All(static picture => picture.IsReady);
}
