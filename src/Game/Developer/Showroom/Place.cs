namespace Korvu.Game.Developer.Showroom;

/// <summary>Where an exhibit stands.</summary>
abstract class Place(World world)
{
    public World World => world;

    /// <summary>Whether a picture of the exhibit would show all of it.</summary>
    public Func<bool> IsReady { get; set; } = static () => true;

    public UIPanelService Panels => Service.Get<UIPanelService>();
}
