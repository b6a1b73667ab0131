namespace Korvu.Game.Developer.Showroom;

abstract class OpenedExhibit(World world)
{
    public World World => world;

    /// <summary>Whether everything in the exhibit has appeared.</summary>
    public Func<bool> IsReady { get; set; } = static () => true;

    public UIPanelService Panels => Service.Get<UIPanelService>();
}
