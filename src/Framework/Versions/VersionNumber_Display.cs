using Korvu.Engine.Text;

/// <summary>Shows the version and the Git commit of the build. Currently unused.</summary>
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
