namespace Mochuan.Online.Web;

/// <summary>One request of a queue.</summary>
/// <param name="Type">The method.</param>
/// <param name="Url">The address.</param>
/// <param name="Body">For POST the fields of a form, in parts where there are files among them; for PUT a text.</param>
/// <param name="Finish">Hears the answer, or that none came.</param>
public sealed record WebRequestTask(HttpMethod Type, string Url, HttpContent? Body, Action<WebReply> Finish);
