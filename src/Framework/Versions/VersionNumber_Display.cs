using Korvu.Engine.Text;

/// <summary>
/// Shows the version of the source code. Currently unused: the component <c>Quorvell.VersionNumber</c> shows the
/// version of the game.
/// </summary>
public sealed class VersionNumber_Display : Component
{
    protected override void Start()
    {
        if (Get<PlainText>() is { } label)
            label.Text =
                $"v{VersionNumber.Version_Major}.{VersionNumber.Version_Minor}{System.Environment.NewLine}"
                + VersionNumber.SSH_ID;
    }
}
