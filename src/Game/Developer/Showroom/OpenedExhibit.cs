namespace Korvu.Game.Developer.Showroom;

/// <summary>An exhibit that has been opened, either in an empty room or in the whole game.</summary>
abstract class OpenedExhibit(World world)
{
    public World World => world;

    /// <summary>Whether the exhibit has finished loading. Pictures of it are saved only then.</summary>
    public Func<bool> IsReady { get; set; } = static () => true;

    public UIPanelService Panels => Service.Get<UIPanelService>();
}
