using System.Diagnostics;
using System.Net;
using System.Text;
using Korvu.Engine.Scenes;
using Korvu.Engine.Storage;
using Quorvell;
using Quorvell.Async;
using Quorvell.Environment;
using Quorvell.Interfaces;
using Quorvell.Privacy;
using Quorvell.Utility;

namespace Korvu.Framework.Tests.Environments;

public sealed class EnvironmentTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Environment_variables_are_converted_to_the_requested_type()
    {
        EnvironmentSettings.Reset();
        Resources.Register("Quorvell/EnvironmentSettings", () => Encoding.UTF8.GetBytes(
            """{"name":"Test","variables":[{"key":"a","value":"1"},{"key":"a","value":"2"},{"key":"b","value":" x "},{"value":"lost"}]}"""));
        Assert.Null(EnvironmentSettings.Name);
        Assert.Equal(2, EnvironmentSettings.GetVariable<int>("a"));
        Assert.False(EnvironmentSettings.TryGetVariable("b", out var number, 5));
        Assert.Equal(5, number);
        Assert.Equal(" x ", EnvironmentSettings.GetVariable<string>("b"));

        var (kept, gone) = (new SceneObject("kept", active: false), new SceneObject("gone", active: false));
        kept.Add<DestroyForEnvironment>().DestroyForEnvironments = ["test"];
        gone.Add<DestroyForEnvironment>().DestroyForEnvironments = ["Test"];
        kept.SetActive(true);
        gone.SetActive(true);
        world.Step(0.1f);
        Assert.True(kept.IsAlive());
        Assert.False(gone.IsAlive());
    }

    [Fact]
    public void Platforms_can_be_combined_in_a_set()
    {
        PlatformFlags some = new([RuntimePlatform.Windows, RuntimePlatform.Linux]);
        Assert.Equal("Linux | Windows", some.ToString());
        Assert.True((some ^ RuntimePlatform.Linux) == RuntimePlatform.Windows);
        Assert.Equal("Everything", new PlatformFlags(Enum.GetValues<RuntimePlatform>()).ToString());
        Assert.Equal("Empty", (some & RuntimePlatform.IOS).ToString());
    }

    [Fact]
    public void The_player_is_asked_once_and_all_callers_get_the_answer()
    {
        var consent = new SceneObject("consent").Add<TrackingConsent>();
        var dialog = new Dialog();
        consent.inGamePrompt.Interface = dialog;
        var answers = new List<ConsentState>();
        consent.PollTrackingConsent(answers.Add);
        consent.PollTrackingConsent(answers.Add);
        consent.Enabled = false;
        consent.Enabled = true;
        world.Step(0.1f);
        Assert.Empty(answers);
        Assert.Equal(2, dialog.ShowCount);
        dialog.Confirm!();
        world.Step(0.1f);
        Assert.Equal([ConsentState.Authorized, ConsentState.Authorized], answers);
        Assert.True(TrackingConsent.IsGranted);
    }

    [Fact]
    public void Without_a_dialog_tracking_is_denied()
    {
        var answer = ConsentState.Unknown;
        new SceneObject("consent").Add<TrackingConsent>().PollTrackingConsent(state => answer = state);
        Assert.Equal(ConsentState.Denied, answer);
    }

    [Fact]
    public void Web_requests_return_the_reply_or_report_an_error()
    {
        using var server = Listen(out var address);
        _ = Task.Run(async () =>
        {
            while (server.IsListening)
            {
                var call = await server.GetContextAsync();
                var body = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
                call.Response.StatusCode = call.Request.Url!.AbsolutePath == "/missing" ? 404 : 200;
                call.Response.Close(Encoding.UTF8.GetBytes(call.Request.Url.AbsolutePath == "/Config/debugIDs.json"
                    ? $$"""{"identifiers":["{{world.Device.UniqueIdentifier}}"]}"""
                    : body), willBlock: false);
            }
        });

        Assert.Equal("{",
            StepUntilComplete(AsyncWebRequest.SendRequestAsync<string>(
                AsyncWebRequest.ServerRequestType.POST, address, "{")));
        Assert.Equal("a=b+c",
            StepUntilComplete(AsyncWebRequest.SendPostRequestAsync<string>(address, [new("a", "b c")])));
        var failed = AsyncWebRequest.SendRequest<IDClass>(AsyncWebRequest.ServerRequestType.POST, address, "{");
        var missing = AsyncWebRequest.SendRequest<string>(AsyncWebRequest.ServerRequestType.GET, address + "missing");
        StepUntil(() => failed.Completed && missing.Completed);
        Assert.True(failed.HadError);
        Assert.StartsWith($"Web request error ({address}missing):\n404", missing.Error);

        DebugAdID.Server = address.TrimEnd('/');
        Assert.True(StepUntilComplete(DebugAdID.SearchDebugUser()));
        DebugAdID.Server = "http://example.org";
        Assert.False(StepUntilComplete(DebugAdID.SearchDebugUser()));
    }

    /// <summary>Starts a server on a random port, because HttpListener cannot choose a free port itself.</summary>
    static HttpListener Listen(out string address)
    {
        while (true)
        {
            var server = new HttpListener();
            server.Prefixes.Add(address = $"http://127.0.0.1:{Random.Shared.Next(20_000, 60_000)}/");
            try
            {
                server.Start();
                return server;
            }
            catch (HttpListenerException)
            {
                // The port is in use, so the loop tries another one.
            }
        }
    }

    T StepUntilComplete<T>(Task<T> task)
    {
        StepUntil(() => task.IsCompleted);
        return task.Result;
    }

    void StepUntil(Func<bool> done)
    {
        for (var clock = Stopwatch.StartNew(); !done(); Thread.Sleep(1))
        {
            if (clock.Elapsed.TotalSeconds > 60)
                throw new TimeoutException("What the test waits for does not happen.");
            world.Step(0.001f);
        }
    }

    sealed class Dialog : IConfirmationDialog
    {
        public int ShowCount;
        public Action? Confirm;

        public bool ShowDialog(Action _onConfirm, Action _onDecline)
        {
            ShowCount++;
            Confirm = _onConfirm;
            return true;
        }
    }
}
