using Korvu.Game.Backend;
using Korvu.Game.PlayerData;
using Korvu.Records.Backend;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Korvu.Texts;
using Quorvell.GameFramework;

namespace Korvu.Game.Tests.Backend;

/// <summary>Who is signed in, on one device after the other.</summary>
public sealed class AccountTests : IDisposable
{
    static readonly UserSigninDetails Details = new("momo@example.org", "biscuits for all");

    readonly PrivateServer server = new();
    readonly DirectoryInfo devices = Directory.CreateTempSubdirectory("korvu-devices-");

    public void Dispose()
    {
        server.Dispose();
        devices.Delete(recursive: true);
    }

    HeadlessGame Start(string device) => new(server, Path.Combine(devices.FullName, device));

    static string Me => ServerService.User.UserData.UserMasterId;

    static PlayFabAuthenticationAdapter Accounts => ServerService.Server.Authentication;

    [Fact]
    public void An_account_with_an_address_opens_on_every_device_that_signed_in_to_it()
    {
        string momo, other;
        List<string> possessions;
        using (var game = Start("old"))
        {
            momo = Me;
            game.MeetFirstCreature();
            possessions = PlayerPicture.OfGame();
            Assert.True(game.Play(ServerService.User.UpdateUserDisplayName("Momo")).Success);
            foreach (var fault in Enum.GetValues<Fault>().Except([Fault.None, Fault.Slow, Fault.AnswerLost]))
            {
                server.Faults.Fault = fault;
                Assert.False(game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Success);
            }
            server.Faults.Fault = Fault.None;
            Assert.True(game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Success);
            Assert.Equal(LocIDs.EmailSignin_AccountAlreadyLinked, (int)game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Warning);
        }
        using (var game = Start("new"))
        {
            other = Me;
            Assert.NotEqual(momo, other);
            Assert.Equal(LocIDs.EmailSignin_EmailAlreadyTaken, (int)game.Play(Accounts.LinkService(LinkingServices.PlayFab, Details)).Warning);

            // Whoever fails to sign in stays who he was.
            foreach (var (service, details) in new[]
            {
                (AuthenticationServices.PlayFab, new UserSigninDetails(Details.username, "a wild guess")),
                (AuthenticationServices.Google, default), (AuthenticationServices.Apple, default),
            })
                Assert.False(game.Play(Accounts.SigninWithAuthenticator(service, details)).Success);
            Assert.Equal((other, other), (Me, Accounts.ActiveUser.UserMasterId));
            Assert.Equal(AuthenticationServices.Anonymous, Accounts.ActiveAuthService);

            var socials = Service.Get<SocialsService>();
            socials.BlockList.AddUser(new PlayfabDataClasses.BlockedUsers.BlockedUser { userID = "Yuki" });
            socials.RecordInteractionWithUser("Taro", "Taro");
            var announced = "";
            ServerService.OnUserSignedIn += user => announced = user.UserData.DisplayNameAdjusted;
            Assert.True(game.Play(Accounts.SigninWithAuthenticator(AuthenticationServices.PlayFab, Details)).Success);
            game.PlayUntil(() => announced == "Momo");
            Assert.False(socials.BlockList.ContainsUser("Yuki"));
            Assert.Empty(socials.RecentUsersList.recentUsers);
            Assert.Equal(momo, Me);
            Assert.Equal(possessions, PlayerPicture.OfGame());
        }
        using (var game = Start("new"))
        {
            Assert.Equal(momo, Me);
            var service = game.World.Find<ServerService>()!;
            service.Logout();
            game.Play(service.Login());
            Assert.Equal(momo, Me);
        }
        Assert.DoesNotContain(Details.password, string.Concat(devices.EnumerateFiles("*", SearchOption.AllDirectories).Select(file => File.ReadAllText(file.FullName))));
    }
}
