/*
 * Ties an exhibit to its world and counts it as ready unless IsReady is replaced.
 */
namespace Korvu.Game.Developer.Showroom;

abstract class OpenedExhibit(World world)
{
    public World World => world;

    public Func<bool> IsReady { get; set; } = static () => true;

    public UIPanelService Panels => Service.Get<UIPanelService>();
}
