namespace Korvu.Records.Calls;

/// <summary>Values below 1000 are also the HTTP status code of the response. For all others it is 409.</summary>
public enum CallError
{
    InvalidRequest = 400,
    NotSignedIn = 401,
    NotEnoughCurrency = 402,
    NotAllowed = 403,
    NotFound = 404,
    NotAvailable = 409,
    TooLarge = 413,
    TooManyCalls = 429,
    ServerError = 500,
    InvalidEmailAddress = 1005,
    EmailAddressNotAvailable = 1006,
    InvalidPassword = 1008,
    AccountAlreadyLinked = 1011,
    NameNotAvailable = 1058,
}
