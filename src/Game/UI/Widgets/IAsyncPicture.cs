namespace Korvu.Game.UI.Widgets;

/// <summary>A component whose picture is painted asynchronously. Screenshots wait for it.</summary>
public interface IAsyncPicture
{
    /// <summary>Whether the picture is complete. Also true if there is nothing to show.</summary>
    bool IsPainted { get; }

    /// <summary>Whether all visible pictures are complete.</summary>
    static bool AllPainted(World world) => world.FindAll<IAsyncPicture>().All(static picture => picture.IsPainted);
}
